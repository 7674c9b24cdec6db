/*
 * Holds the fast decoder of the wire classes against PlainDecoder, a second decoder that serves as
 * the measure. Frames are built from randomly filled objects, then left whole, cut short, altered
 * or replaced by noise, and both decoders must read the same values from them.
 * ReadsLikeThePlainDecoder does the comparing and FrameOf the building. A last test limits the
 * memory that false list counts may make a message claim.
 */
using System.Text.Json;
using System.Text.Json.Serialization;
using FsCheck;
using FsCheck.Fluent;

namespace Tests.Wire;

/// <summary>Frames that are whole, cut, altered or pure noise, read by every class.</summary>
public class DamageTests
{
    /// <summary>
    /// Fields are included because the serializer otherwise looks only at properties. Damaged bytes
    /// can turn into NaN or infinity, which it would refuse without the number setting.
    /// </summary>
    static readonly JsonSerializerOptions s_plain = new()
    {
        IncludeFields = true,
        NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals,
    };

    static string Show(object value) => JsonSerializer.Serialize(value, value.GetType(), s_plain);

    static void ReadsLikeThePlainDecoder(Type type, byte[] frame)
    {
        object quick = Activator.CreateInstance(type)!, plain = Activator.CreateInstance(type)!;
        int used = WireClasses.Decode(quick, frame);
        int expected = new PlainDecoder(frame).Decode(plain);
        // Comparing the text covers nested lists and records too, and counts NaN as equal to NaN.
        // The number of bytes read is compared only for messages.
        Assert.Equal(Show(plain), Show(quick));
        if (quick is IProtocol) Assert.Equal(expected, used);
    }

    static byte[] FrameOf(object filled)
    {
        // Messages go through Frames.Write. Other classes have no common interface here, so their
        // Encode is found by name and writes into a stream.
        if (filled is IProtocol message) return Frames.Write(message)!;
        var stream = new ByteStream();
        filled.GetType().GetMethod("Encode")!.Invoke(filled, [stream]);
        return stream.Written.ToArray();
    }

    [Fact]
    public void EveryClassReturnsWhatWasWritten()
    {
        foreach (var type in WireClasses.Messages.Concat(WireClasses.Records))
        {
            // The seed comes from the length of the class name, so a failing class gets the same
            // values on the next run.
            object sent = WireClasses.Filled(type, new System.Random(type.Name.Length)), received = Activator.CreateInstance(type)!;
            byte[] frame = FrameOf(sent);
            Assert.Equal(frame.Length, WireClasses.Decode(received, frame));
            Assert.Equal(Show(sent), Show(received));
        }
    }

    [Theory]
    [InlineData(typeof(ENTER_DOMINION_RES))]
    [InlineData(typeof(GET_MY_PRISONER_LIST_RES))]
    [InlineData(typeof(UPDATE_GUILD_WAR_NOTI))]
    [InlineData(typeof(GET_MY_CASTLE_BATTLE_RES))]
    public void AFrameMayEndAnywhere(Type type)
    {
        byte[] frame = FrameOf(WireClasses.Filled(type, new System.Random(7)));
        // Tries every length from the empty frame to the whole one, so a cut falls inside each
        // number, text and list.
        for (int length = 0; length <= frame.Length; length++) ReadsLikeThePlainDecoder(type, frame[..length]);
    }

    [Fact]
    public void DamagedFramesNeverHarm()
    {
        var types = WireClasses.Messages.Concat(WireClasses.Records).ToArray();
        // One case consists of a seed, the percentage of the frame to keep, some bytes to
        // overwrite and a separate array of noise.
        var damage = from seed in Gen.Choose(0, int.MaxValue)
                     from cut in Gen.Choose(0, 100)
                     from changes in Gen.ListOf(Gen.Zip(Gen.Choose(0, 4000), Gen.Choose(0, 255)))
                     from noise in Gen.ArrayOf(Gen.Choose(0, 255))
                     select (seed, cut, changes, noise);
        int next = 0;
        var property = Prop.ForAll(damage.ToArbitrary(), given =>
        {
            // Takes the classes in turn. With four times as many cases as classes, each is tried
            // four times.
            var type = types[next++ % types.Length];
            byte[] frame = FrameOf(WireClasses.Filled(type, new System.Random(given.seed)));
            foreach (var (place, value) in given.changes)
            {
                // The place wraps around the frame, so 450 in a frame of 200 bytes changes byte
                // 50. A cut of 50 then keeps the first 100.
                if (frame.Length > 0) frame[place % frame.Length] = (byte)value;
            }
            ReadsLikeThePlainDecoder(type, frame[..(frame.Length * given.cut / 100)]);
            ReadsLikeThePlainDecoder(type, given.noise.Select(value => (byte)value).ToArray());
        });
        property.Check(Config.QuickThrowOnFailure.WithMaxTest(types.Length * 4));
    }

    [Fact]
    public void FalseCountsReserveNothing()
    {
        byte[] frame = new byte[600];
        // Read with the low byte first, each pair is 0x7FFF, or 32767, the highest signed 16-bit
        // number.
        for (int i = 0; i < frame.Length; i += 2) (frame[i], frame[i + 1]) = (0xFF, 0x7F);
        foreach (var type in WireClasses.Messages)
        {
            // The step is odd, so the first byte that is not zero is by turns 0xFF and 0x7F.
            for (int length = 8; length < frame.Length; length += 37)
            {
                // Shifted copies, with zeros first, so that a count meets the high value at each list.
                byte[] part = new byte[frame.Length];
                frame.AsSpan(length).CopyTo(part.AsSpan(length));
                // For 600 bytes the limit is 4000 + 16 * 600 = 13600. A list that reserved 32767
                // places at once would exceed it even at one byte each.
                int most = 4000 + 16 * part.Length;
                Assert.InRange(Garbage.Of(() => ((IProtocol)Activator.CreateInstance(type)!).Decode(part, 0), most), 0, most);
            }
        }
    }
}
