using Rules;

namespace Bake.Tables;

/// <summary>Each refusal of the server has a text of its own.</summary>
internal static class Errors
{
    private const int Last = 152;

    public static TableWriter Table()
    {
        var table = new TableWriter(TableNames.ErrMessage);
        for (int code = 1; code <= Last; code++)
            table.Add().Set("err_code", code).Set("name_code", $"error_{code}");
        return table;
    }
}
