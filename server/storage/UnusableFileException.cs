using Microsoft.Data.Sqlite;
using Rules;

namespace Server;

/// <summary>The castles cannot be opened.</summary>
/// <param name="remedy">What helps if their owner agrees; null when nothing can take their place.</param>
public sealed class UnusableFileException(string reason, Remedy? remedy, Exception? cause = null)
    : Exception($"The file of the castles is unusable: {reason}.", cause)
{
    public const string InUse = "busy", Damaged = "damaged", DiskFull = "full", NotWritable = "unwritable", NoMemory = "memory", Unknown = "unknown";

    public string Reason { get; } = reason;

    public Remedy? Remedy { get; } = remedy;

    /// <summary>
    /// Why the castles could not be opened. What is neither the machine's fault nor another program's is taken for the
    /// file's: a start reads nothing else that could fail.
    /// </summary>
    internal static string ReasonOf(Exception e) => e switch
    {
        OutOfMemoryException or SqliteException { SqliteErrorCode: SQLitePCL.raw.SQLITE_NOMEM } => NoMemory,
        { InnerException: { } cause } when ReasonOf(cause) == NoMemory => NoMemory,
        SqliteException { SqliteErrorCode: SQLitePCL.raw.SQLITE_BUSY or SQLitePCL.raw.SQLITE_LOCKED } => InUse,
        SqliteException { SqliteErrorCode: SQLitePCL.raw.SQLITE_FULL } => DiskFull,
        // The disk cannot read what it once wrote.
        SqliteException { SqliteExtendedErrorCode: SQLitePCL.raw.SQLITE_IOERR_READ or SQLitePCL.raw.SQLITE_IOERR_SHORT_READ } => Damaged,
        SqliteException
        {
            SqliteErrorCode: SQLitePCL.raw.SQLITE_READONLY or SQLitePCL.raw.SQLITE_CANTOPEN or SQLitePCL.raw.SQLITE_IOERR
            or SQLitePCL.raw.SQLITE_PERM
        } => NotWritable,
        IOException full when Disk.IsFull(full) => DiskFull,
        IOException or UnauthorizedAccessException => NotWritable,
        _ => Damaged,
    };
}
