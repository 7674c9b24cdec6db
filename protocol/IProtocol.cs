namespace Tavrin.Packet;

/// <summary>A message of the game's protocol: a request, an answer or a push.</summary>
public abstract class IProtocol
{
    /// <summary>Appends the key and the fields. False, and nothing written, when a text or list is too long to travel.</summary>
    public abstract bool Encode(ByteStream stream);

    /// <summary>Reads the fields of a received frame and returns the bytes used; a frame cut short leaves the rest at its defaults.</summary>
    public abstract int Decode(byte[] byteArray, int startOffset);
}

/// <summary>A part of messages. It has no key of its own.</summary>
public interface IRecord
{
    /// <summary>Appends the fields. False, and nothing written, when a text or list is too long to travel.</summary>
    bool Encode(ByteStream stream);

    /// <summary>Reads the fields and returns the bytes used.</summary>
    int Decode(byte[] byteArray, int startOffset);
}

/// <summary>A request that tells who asks, which whoever sends it fills in.</summary>
public interface ISigned
{
    /// <summary>What the server gave this player at the sign-in.</summary>
    string Token { get; set; }
}

/// <summary>A request that the server answers.</summary>
public interface IRequest
{
    /// <summary>The key of the message that answers it.</summary>
    uint AnswerKey { get; }
}

/// <summary>An answer that tells whether the request was granted.</summary>
public interface IAnswer
{
    /// <summary>0, or why the server refused.</summary>
    int Err { get; }
}

/// <summary>Lets code that is generic over messages ask for the key of one.</summary>
public interface IKeyed
{
    static abstract uint GetKey();
}
