/*
 * Checks larger messages in three ways: the length of a blank one, exact bytes for a few filled
 * ones, and what survives when a frame is cut. The byte tests go through AssertFrame, which writes
 * the message and compares hex text. The cut tests write a frame, shorten it and decode it into a
 * new object, since fields that were never reached must still be null there.
 */
namespace Tests.Wire;

/// <summary>Messages of the world map, marches, guilds, mail and chat against bytes written out by hand.</summary>
public class WorldMessageTests
{
    /// <summary>
    /// Sums show a nested record apart from what surrounds it: a blank march takes 264 bytes after
    /// the first 16. An unset record is written in full, an unset text or list as two zero bytes.
    /// </summary>
    public static TheoryData<IProtocol, int> EmptyFrames => new()
    {
        { new GET_FIELD_RES(), 16 },
        { new UPDATE_FIELD_OBJECT_NOTI(), 16 + 124 },
        { new GET_CONTINENT_INFO_RES(), 12 + 40 },
        { new ADD_BOOKMARK_RES(), 12 + 26 },
        { new HELP_RES(), 154 },
        { new UPDATE_HELP_NOTI(), 168 },
        { new START_MARCH_REQ(), 34 },
        { new UPDATE_MY_MARCH_NOTI(), 16 + 264 },
        { new START_RALLY_REQ(), 36 },
        { new JOIN_RALLY_REQ(), 24 },
        { new UPDATE_GUILD_WAR_NOTI(), 78 },
        { new UPDATE_SPYING_NOTI(), 40 },
        { new UPDATE_ALARM_NOTI(), 36 },
        { new GET_GUILD_RES(), 132 },
        { new CREATE_GUILD_REQ(), 20 },
        { new UPDATE_GUILD_POINT_NOTI(), 28 },
        { new GET_CHAT_LOG_RES(), 22 },
        { new CREATE_CHAT_ROOM_RES(), 12 + 22 },
        { new GET_MY_MAILBOX_RES(), 18 },
        { new UPDATE_FRIEND_ONOFF_NOTI(), 24 },
    };

    [Theory]
    [MemberData(nameof(EmptyFrames), DisableDiscoveryEnumeration = true)]
    public void An_empty_message_has_the_length_of_its_fixed_fields(IProtocol message, int length) =>
        Assert.Equal(length, Frames.Write(message)!.Length);

    [Fact]
    public void A_guild_member_comes_online() => AssertFrame(
        "18000000 8402429B 00000000 0700000000000000 01000000",
        new UPDATE_GUILDMEMBER_ONOFF_NOTI { dominion_uid = 7, online = 1 });

    /// <summary>
    /// The length 0x31 is 49: 8, then 5 for the text, 4 x 4 for target and type, 2 for the count,
    /// 12 for one troop, 2 for an empty field and 4 for the last number. The code 50101157 is
    /// 0x02FC7BA5, hence A57BFC02.
    /// </summary>
    [Fact]
    public void A_march_carries_troops_to_a_tile() => AssertFrame(
        "31000000" + KeyOf(START_MARCH_REQ.Key) + "0300 616263" +
        "01000000 0A000000 E8030000 03000000" +
        "0100 A57BFC02 0500000000000000 0000 01000000",
        new START_MARCH_REQ
        {
            authToken = "abc",
            target = new() { empire_code = 1, tile_x = 10, tile_y = 1000 },
            march_type = (int)MARCH_TYPE.MARCH_TYPE_GATHERING_RESOURCES,
            troops = [new() { troop_code = 50101157, amount = 5 }],
            include_hero = 1,
        });

    /// <summary>
    /// Text lengths count bytes, not letters: "é" is C3A9 and has length 2.
    /// </summary>
    [Fact]
    public void A_letter_names_every_recipient_before_its_text() => AssertFrame(
        "1A000000" + KeyOf(COMPOSE_MAIL_REQ.Key) + "0000 0200 0100 41 0200 C3A9 0100 73 0200 6869",
        new COMPOSE_MAIL_REQ { to_ids = ["A", "é"], subject = "s", content = "hi" });

    [Fact]
    public void A_battle_report_that_ends_early_has_only_its_complete_side()
    {
        var sent = new READ_MAIL_BATTLE_RES
        {
            mail_info = new()
            {
                subject = "won",
                teams =
                [
                    new() { dominions = [new() { troops = [new() { troop_code = 1, total = 10, survived = 7, wounded = 2 }] }] },
                    new() { team_type = (int)BATTLE_TEAM_TYPE.BATTLE_TEAM_TYPE_DEFENSE },
                ],
            },
        };
        byte[] frame = Frames.Write(sent)!;
        var received = new READ_MAIL_BATTLE_RES();

        // The whole report is one record starting at byte 12, so losing its last byte brings the
        // result back to 12, though most of the report is filled in.
        Assert.Equal(12, received.Decode(frame[..^1], 0));

        var mail = received.mail_info!;
        Assert.Equal("won", mail.subject);
        Assert.Equal(7, mail.teams[0]!.dominions![0].troops![0].survived);
        // A team goes into its slot only once it is whole, so the slot of the cut one stays null.
        Assert.Null(mail.teams[1]);
    }

    [Fact]
    public void An_alarm_cut_inside_a_march_keeps_the_marches_before_it()
    {
        byte[] frame = Frames.Write(new UPDATE_ALARM_NOTI { marches = [new() { march_uid = 1 }, new() { march_uid = 2 }], rallies = [] })!;
        var received = new UPDATE_ALARM_NOTI();

        // The first march ends at 34 + 264 and the second is cut after 100 bytes, so it is neither
        // counted nor added. The count of rallies lies behind it and is not reached.
        Assert.Equal(34 + 264, received.Decode(frame[..(34 + 264 + 100)], 0));

        Assert.Equal([1UL], received.marches!.Select(march => march.march_uid));
        Assert.Null(received.rallies);
    }

    /// <summary>
    /// Gives the bytes in the machine's own order, which matches the frame on little-endian
    /// machines.
    /// </summary>
    private static string KeyOf(uint key) => Convert.ToHexString(BitConverter.GetBytes(key));

    /// <summary>
    /// ToHexString writes capitals, so the expected text must use them as well.
    /// </summary>
    private static void AssertFrame(string bytes, IProtocol message) =>
        Assert.Equal(bytes.Replace(" ", "", StringComparison.Ordinal), Convert.ToHexString(Frames.Write(message)!));
}
