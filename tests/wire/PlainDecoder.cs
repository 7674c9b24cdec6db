/*
 * Decodes frames by reflection, taking the fields in the order WireClasses.Fields gives them, so
 * that other decoders can be compared with it. Decode sets the position and hands the target to
 * Fill, which reads values through Element, Number and Take. Take throws FrameEnded when bytes run
 * out, and Decode catches it, leaving the target with whatever was set before.
 */
using System.Collections;
using System.Text;

namespace Tests.Wire;

/// <summary>A slow decoder that follows the format word by word, to hold the generated ones against.</summary>
sealed class PlainDecoder(byte[] frame)
{
    sealed class FrameEnded : Exception;

    /// <summary>
    /// _at is the reading position, while _complete trails behind it inside a record and is what
    /// Decode returns.
    /// </summary>
    int _at;
    int _complete;

    /// <summary>Fills a message or record and returns the bytes used.</summary>
    public int Decode(object target)
    {
        bool isMessage = target is IProtocol;
        _at = _complete = isMessage ? 8 : 0;
        try { Fill(target, isMessage); }
        catch (FrameEnded) { }
        return _complete;
    }

    /// <summary>What lies inside a record counts as read only once the record is whole.</summary>
    void Fill(object target, bool counts)
    {
        foreach (var field in WireClasses.Fields(target.GetType()))
        {
            var type = field.FieldType;
            // An array already made by its class has a fixed length, so no count travels before
            // it.
            if (field.GetValue(target) is Array array)
            {
                var element = type.GetElementType()!;
                for (int i = 0; i < array.Length; i++) array.SetValue(Element(element, counts), i);
            }
            else if (type.IsGenericType)
            {
                var list = (IList)Activator.CreateInstance(type)!;
                int count = (short)Number(2, counts);
                // The list is stored before its items are read, so a cut frame keeps the whole
                // items and a negative count leaves an empty list.
                field.SetValue(target, list);
                if (count < 0) throw new FrameEnded();
                for (int i = 0; i < count; i++) list.Add(Element(type.GenericTypeArguments[0], counts));
            }
            else if (type.IsClass && type != typeof(string))
            {
                var record = Activator.CreateInstance(type)!;
                // Stored before it is filled, so a record that breaks off keeps its first fields.
                field.SetValue(target, record);
                Fill(record, false);
                if (counts) _complete = _at;
            }
            else field.SetValue(target, Element(type, counts));
        }
    }

    object Element(Type type, bool counts)
    {
        if (type == typeof(int)) return (int)Number(4, counts);
        if (type == typeof(uint)) return (uint)Number(4, counts);
        if (type == typeof(long)) return (long)Number(8, counts);
        if (type == typeof(ulong)) return Number(8, counts);
        if (type == typeof(float)) return BitConverter.UInt32BitsToSingle((uint)Number(4, counts));
        if (type == typeof(string))
        {
            int count = (short)Number(2, counts);
            if (count < 0) throw new FrameEnded();
            return Encoding.UTF8.GetString(Take(count, counts));
        }
        var record = Activator.CreateInstance(type)!;
        Fill(record, false);
        if (counts) _complete = _at;
        return record;
    }

    ulong Number(int width, bool counts)
    {
        ulong number = 0;
        var bytes = Take(width, counts);
        // Lowest byte first: 34 12 gives 0x34 | 0x12 << 8 = 0x1234.
        for (int i = 0; i < width; i++) number |= (ulong)bytes[i] << (8 * i);
        return number;
    }

    byte[] Take(int count, bool counts)
    {
        // Checked before _at moves, so a value cut in half uses no bytes.
        if (_at + count > frame.Length) throw new FrameEnded();
        _at += count;
        if (counts) _complete = _at;
        return frame[(_at - count).._at];
    }
}
