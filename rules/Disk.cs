namespace Rules;

/// <summary>What a disk says when it refuses.</summary>
public static class Disk
{
    /// <summary>No space is left, or none that this user may still take.</summary>
    public static bool IsFull(IOException refusal)
    {
        const int windowsFull = unchecked((int)0x80070070), windowsHandleFull = unchecked((int)0x80070027);
        const int full = 28, linuxQuota = 122, macQuota = 69;
        return OperatingSystem.IsWindows() ? refusal.HResult is windowsFull or windowsHandleFull : refusal.HResult is full or linuxQuota or macQuota;
    }
}
