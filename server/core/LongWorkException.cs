namespace Server;

/// <summary>A request waits for something that is worked out beside the game's thread. See <see cref="Turn.Beside"/>.</summary>
internal sealed class LongWorkException(Func<object> work) : Exception
{
    public Func<object> Work { get; } = work;
}
