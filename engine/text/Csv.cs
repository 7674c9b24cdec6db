/*
 * Splits text into rows lazily, one character at a time, collecting a field until a comma or line
 * break outside quotes hands it to Take.
 */
using System.Text;

namespace Engine;

/// <summary>Reads comma-separated lines; a quoted field may hold commas, line breaks and doubled quotes.</summary>
public static class Csv
{
    public static IEnumerable<string[]> Read(string text)
    {
        var fields = new List<string>();
        var field = new StringBuilder();
        // Tells a blank line, which is skipped, from one holding just "" or a comma, which gives a
        // row.
        bool quoted = false, any = false;
        for (int i = text.StartsWith('\uFEFF') ? 1 : 0; i < text.Length; i++)
        {
            char c = text[i];
            if (quoted)
            {
                if (c != '"') field.Append(c);
                else if (i + 1 < text.Length && text[i + 1] == '"') { field.Append('"'); i++; }
                else quoted = false;
            }
            else if (c == '"') quoted = any = true;
            else if (c == ',') { Take(); any = true; }
            else if (c == '\n')
            {
                Take();
                if (any) yield return fields.ToArray();
                fields.Clear();
                any = false;
            }
            else if (c != '\r') { field.Append(c); any = true; }
        }
        // The last line may lack a line break; after a final break, any is false and no extra row
        // follows.
        Take();
        if (any) yield return fields.ToArray();

        void Take()
        {
            fields.Add(field.ToString());
            field.Clear();
        }
    }
}
