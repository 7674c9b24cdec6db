/*
 * Checks the frame format against bytes typed by hand, then against frames that are cut or
 * damaged. A frame opens with its length and its message key, four little-endian bytes apiece, so
 * fields start at byte 8. The cut tests compare the byte count that Decode returns with the fields
 * it managed to set, because a caller sees both.
 */
namespace Tests.Wire;

/// <summary>Frames written out by hand.</summary>
public class ExampleTests
{
    /// <summary>
    /// The length 0x26 is 38: 8 bytes of length and key, 4 more, 8 for uid, 2 for the item count
    /// and 2 x 8 for the items.
    /// </summary>
    const string TwoItems =
        "26 00 00 00  7E 33 45 F4  00 00 00 00  34 12 00 00 00 00 00 00  02 00 " +
        "07 00 00 00  02 00 00 00  09 00 00 00  01 00 00 00";

    static byte[] Bytes(string hex) => Convert.FromHexString(hex.Replace(" ", ""));

    /// <summary>
    /// Unset texts still take two zero bytes. The second frame is therefore 8 + 4 + 5 + 6 x 2 + 4 =
    /// 33 bytes, or 0x21.
    /// </summary>
    public static TheoryData<IProtocol, string> Written => new()
    {
        {
            new GAIN_ITEMS_NOTI
            {
                uid = 0x1234,
                items = [new() { item_code = 7, item_amount = 2 }, new() { item_code = 9, item_amount = 1 }],
            },
            TwoItems
        },
        {
            new AUTH_REQ { account_type = 2, id = "abc", platform_type = 1 },
            "21 00 00 00  5E 3A BE D0  02 00 00 00  03 00 61 62 63  00 00  00 00  00 00  00 00  00 00  00 00  01 00 00 00"
        },
        { new UPDATE_WALL_NOTI { wall_dmg = 1500.5f }, "10 00 00 00  50 37 2E 5D  00 00 00 00  00 90 BB 44" },
    };

    [Theory]
    [MemberData(nameof(Written))]
    public void MessagesAreWrittenByteForByte(IProtocol message, string hex) =>
        Assert.Equal(Convert.ToHexString(Bytes(hex)), Convert.ToHexString(Frames.Write(message)!));

    /// <summary>
    /// At 37 bytes the second item lacks one byte, so the result falls back to 30 and one item
    /// stays. At 21 the item count itself is cut, so the list remains null.
    /// </summary>
    [Theory]
    [InlineData(38, 38, 2)]
    [InlineData(37, 30, 1)]
    [InlineData(30, 30, 1)]
    [InlineData(22, 22, 0)]
    [InlineData(21, 20, null)]
    [InlineData(15, 12, null)]
    public void ACutFrameKeepsWhatWasWhole(int length, int used, int? items)
    {
        var message = new GAIN_ITEMS_NOTI();
        Assert.Equal(used, message.Decode(Bytes(TwoItems)[..length], 0));
        Assert.Equal(items, message.items?.Count);
        Assert.Equal(length >= 20 ? 0x1234ul : 0, message.uid);
    }

    [Fact]
    public void ANegativeCountEndsTheFrame()
    {
        byte[] frame = Frames.Write(new UPDATE_TROOP_NOTI { uid = 5, troopsInDominion = [new()] })!;
        // This is the high byte of the first list's count: 0 becomes 0x8000, or -32768 as a signed
        // 16-bit number.
        frame[21] = 0x80;
        var message = new UPDATE_TROOP_NOTI();
        Assert.Equal(22, message.Decode(frame, 0));
        Assert.Empty(message.troopsAll!);
        Assert.Null(message.troopsInDominion);
    }

    [Fact]
    public void RecordsBreakOffWhereTheyBegan()
    {
        byte[] frame = Frames.Write(new BUILD_RES { building = new() { position_code = 3, building_code = 4, level = 5 } })!;
        var message = new BUILD_RES();
        // The record starts at byte 12, and the result returns there although two of its fields
        // were already filled.
        Assert.Equal(12, message.Decode(frame[..24], 0));
        Assert.Equal((3u, 4u, 0u), (message.building!.position_code, message.building.building_code, message.building.level));
    }

    public static TheoryData<IProtocol, int> Sizes => new()
    {
        { new BUILDING_UPDATE_NOTI(), 36 },
        { new UPDATE_TASK_NOTI { task_info = new() { task_param = "12" } }, 136 },
        { new CHANGE_NOTI_SETTING_REQ(), 26 },
        { new GET_MY_CASTLE_ECONOMY_RES(), 140 },
        { new GET_MY_CASTLE_BATTLE_RES(), 62 },
        { new GET_GUILD_RESEARCH_RES { researches = [new(), new()] }, 14 + 64 },
    };

    /// <summary>Absent lists travel as empty ones and absent records as blank ones.</summary>
    [Theory]
    [MemberData(nameof(Sizes))]
    public void BlankMessagesHaveTheirKnownLength(IProtocol message, int length)
    {
        byte[] frame = Frames.Write(message)!;
        Assert.Equal(length, frame.Length);
        Assert.Equal(length, ((IProtocol)Activator.CreateInstance(message.GetType())!).Decode(frame, 0));
    }
}
