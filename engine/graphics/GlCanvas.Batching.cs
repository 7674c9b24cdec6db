using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// The driver takes longer over a change of texture than over a hundred quads. So quads move forward to earlier ones of their
/// texture, as long as nothing between them lies where they do: no pixel changes.
/// </summary>
public sealed unsafe partial class GlCanvas
{
    /// <summary>How many batches back quads may move.</summary>
    private const int Farthest = 64;
    private const int None = -1;

    /// <summary>Commands that are drawn with one call, and the area around them.</summary>
    private struct Batch
    {
        public Command Command;
        public Box Box;
        public int FirstPart, LastPart;
    }

    private readonly record struct Box(Vector2 Min, Vector2 Max)
    {
        public bool Meets(in Box o) => Min.X < o.Max.X && o.Min.X < Max.X && Min.Y < o.Max.Y && o.Min.Y < Max.Y;
        public Box And(in Box o) => new(Vector2.Min(Min, o.Min), Vector2.Max(Max, o.Max));
    }

    private Batch[] _batches = new Batch[64];
    /// <summary>For each command: the area around it, and the next one in its batch.</summary>
    private (Box Box, int Next)[] _parts = [];
    private Vertex* _batched;
    private int _batchedRoom;

    /// <summary>Sorts what was recorded into batches, and returns how many there are.</summary>
    private int MakeBatches()
    {
        if (_parts.Length < _count) _parts = new (Box, int)[_commands.Length];
        int made = 0;
        for (int i = 0; i < _count; i++)
        {
            ref var c = ref _commands[i];
            var box = Around(c);
            _parts[i] = (box, None);
            int earlier = FindBatch(c, box, made);
            if (earlier == None)
            {
                if (made == _batches.Length) Array.Resize(ref _batches, made * 2);
                _batches[made++] = new() { Command = c, Box = box, FirstPart = i, LastPart = i };
                continue;
            }
            ref var batch = ref _batches[earlier];
            batch.Box = batch.Box.And(box);
            batch.Command.Count += c.Count;
            _parts[batch.LastPart].Next = i;
            batch.LastPart = i;
        }
        JoinCorners(made);
        return made;
    }

    private Box Around(in Command c)
    {
        Vector2 min = new(float.PositiveInfinity), max = new(float.NegativeInfinity);
        Vertex* v = _vertices + 4 * c.First, end = v + 4 * c.Count;
        for (; v < end; v++)
        {
            var at = new Vector2(v->X, v->Y);
            (min, max) = (Vector2.Min(min, at), Vector2.Max(max, at));
        }
        return new(min, max);
    }

    private int FindBatch(in Command c, in Box box, int made)
    {
        for (int i = made - 1; i >= Math.Max(0, made - Farthest); i--)
        {
            ref var batch = ref _batches[i];
            if (batch.Command.Texture == c.Texture && batch.Command.Clip == c.Clip) return i;
            if (!batch.Box.Meets(box)) continue;
            for (int part = batch.FirstPart; part != None; part = _parts[part].Next) if (_parts[part].Box.Meets(box)) return None;
        }
        return None;
    }

    /// <summary>Puts the corners of each batch side by side.</summary>
    private void JoinCorners(int made)
    {
        if (_batchedRoom < _room) _batched = (Vertex*)NativeMemory.Realloc(_batched, (nuint)(_batchedRoom = _room) * 4 * (nuint)sizeof(Vertex));
        int at = 0;
        foreach (ref var batch in _batches.AsSpan(0, made))
        {
            batch.Command.First = at;
            for (int part = batch.FirstPart; part != None; part = _parts[part].Next)
            {
                var (first, count) = (_commands[part].First, _commands[part].Count);
                new Span<Vertex>(_vertices + 4 * first, 4 * count).CopyTo(new(_batched + 4 * at, 4 * count));
                at += count;
            }
        }
    }
}
