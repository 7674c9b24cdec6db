using System.Text;

namespace Engine;

/// <summary>One picture on an atlas page, as baked. All numbers are page pixels; see <see cref="Picture"/>.</summary>
public sealed record AtlasPicture(string Name, int Page, Rect Source, Vector2 Size, Vector2 Offset, Vector2 Origin, Border Border, float Density, bool Repeats)
{
    public byte[] Outline { get; init; } = [];
}

/// <summary>
/// A named animation: pictures in order. Marks are frames that raise an event; points are attach places of a frame
/// (from its origin, in picture pixels, y up), the first one being the muzzle.
/// </summary>
public sealed record AtlasClip(string Name, float Rate, bool Loops, string[] Frames, int[] Marks, Vector2[][] Points);

/// <summary>
/// The list that goes with atlas pages. A bundle holds it as kind Atlas under the atlas' name; page N is the asset of kind
/// Image called name + "#" + N, a PNG or WebP picture with straight alpha.
/// </summary>
public sealed record AtlasFile(string Name, int Pages, AtlasPicture[] Pictures, AtlasClip[] Clips)
{
    public byte[] Write()
    {
        using var m = new MemoryStream();
        using var w = new BinaryWriter(m, Encoding.UTF8);
        w.Write(Name);
        w.Write(Pages);
        w.Write(Pictures.Length);
        foreach (var p in Pictures)
        {
            w.Write(p.Name);
            w.Write(p.Page);
            foreach (float f in (ReadOnlySpan<float>)[p.Source.X, p.Source.Y, p.Source.Width, p.Source.Height, p.Size.X, p.Size.Y, p.Offset.X,
                p.Offset.Y, p.Origin.X, p.Origin.Y])
                w.Write(f);
            foreach (int i in (ReadOnlySpan<int>)[p.Border.Left, p.Border.Bottom, p.Border.Right, p.Border.Top]) w.Write((short)i);
            w.Write(p.Density);
            w.Write(p.Repeats);
        }
        w.Write(Clips.Length);
        foreach (var c in Clips)
        {
            w.Write(c.Name);
            w.Write(c.Rate);
            w.Write(c.Loops);
            WriteList(w, c.Frames, w.Write);
            WriteList(w, c.Marks, w.Write);
            WriteList(w, c.Points, points => WriteList(w, points, v => { w.Write(v.X); w.Write(v.Y); }));
        }
        foreach (var p in Pictures) WriteList(w, p.Outline, w.Write);
        w.Flush();
        return m.ToArray();
    }

    public static AtlasFile Read(ReadOnlyMemory<byte> data)
    {
        using var r = new BinaryReader(new MemoryStream(data.ToArray()), Encoding.UTF8);
        string name = r.ReadString();
        int pages = r.ReadInt32();
        Vector2 V() => new(r.ReadSingle(), r.ReadSingle());
        var pictures = ReadList(r, () => new AtlasPicture(r.ReadString(), r.ReadInt32(),
            new(r.ReadSingle(), r.ReadSingle(), r.ReadSingle(), r.ReadSingle()), V(), V(), V(),
            new(r.ReadInt16(), r.ReadInt16(), r.ReadInt16(), r.ReadInt16()), r.ReadSingle(), r.ReadBoolean()));
        var clips = ReadList(r, () => new AtlasClip(r.ReadString(), r.ReadSingle(), r.ReadBoolean(),
            ReadList(r, r.ReadString), ReadList(r, r.ReadInt32), ReadList(r, () => ReadList(r, V))));
        // The bundles of an older server end here.
        for (int i = 0; i < pictures.Length && r.BaseStream.Position < data.Length; i++) pictures[i] = pictures[i] with { Outline = ReadList(r, r.ReadByte) };
        return new(name, pages, pictures, clips);
    }

    private static void WriteList<T>(BinaryWriter w, T[] list, Action<T> write)
    {
        w.Write(list.Length);
        foreach (var x in list) write(x);
    }

    private static T[] ReadList<T>(BinaryReader r, Func<T> read)
    {
        int n = r.ReadInt32();
        if (n < 0 || n > r.BaseStream.Length - r.BaseStream.Position) throw new InvalidDataException("the atlas is cut short");
        var list = new T[n];
        for (int i = 0; i < n; i++) list[i] = read();
        return list;
    }
}
