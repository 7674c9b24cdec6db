/*
 * Keeps one table value in the form the JSON had and converts it only when a column is read, so
 * tables need not declare column types. RowReader makes cells through Of, and the typed getters of
 * DesignRow end in ToInt, ToLong, ToReal or ToText. A kind that does not suit the conversion gives
 * 0 or an empty text and does not throw.
 */
using System.Globalization;

namespace Rules;

/// <summary>
/// None must stay first: default(Cell) then has this kind, which is how DesignRow.Has recognises
/// absent columns and JSON nulls.
/// </summary>
internal enum CellKind : byte { None, Integer, Real, Text }

/// <summary>One value of a design table with the conversions all tables are read by.</summary>
internal readonly struct Cell
{
    private readonly long _integer;
    private readonly double _real;
    private readonly string? _text;

    private Cell(CellKind kind, long integer, double real, string? text)
    {
        Kind = kind;
        _integer = integer;
        _real = real;
        _text = text;
    }

    public CellKind Kind { get; }

    public static Cell Of(long value) => new(CellKind.Integer, value, value, null);
    public static Cell Of(double value) => new(CellKind.Real, 0, value, null);
    public static Cell Of(string value) => new(CellKind.Text, 0, 0, value);

    /// <summary>A whole number within 32 bits, or decimal digits written as text.</summary>
    public int ToInt() => Kind switch
    {
        CellKind.Integer when _integer is >= int.MinValue and <= int.MaxValue => (int)_integer,
        CellKind.Text when int.TryParse(_text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int value) => value,
        _ => 0,
    };

    /// <summary>Numbers only; a fraction is cut off.</summary>
    public long ToLong() => Kind switch
    {
        CellKind.Integer => _integer,
        CellKind.Real => (long)_real,
        _ => 0,
    };

    /// <summary>
    /// Whole numbers need no case of their own, as Of(long) fills _real too; beyond 2^53 they may
    /// be rounded.
    /// </summary>
    public double ToReal() => Kind switch
    {
        CellKind.Integer or CellKind.Real => _real,
        CellKind.Text when double.TryParse(_text, NumberStyles.Float, CultureInfo.InvariantCulture, out double value) => value,
        _ => 0,
    };

    public string ToText() => Kind switch
    {
        CellKind.Integer => _integer.ToString(CultureInfo.InvariantCulture),
        CellKind.Real => _real.ToString(CultureInfo.InvariantCulture),
        _ => _text ?? "",
    };
}
