/*
 * Checks that the chat and mail panels stay cheap with thousands of entries, and how chat text is
 * read for tile positions and translated. The tests fill the DataManager's lists or send messages
 * through a Desk, open a panel and step frames until it has settled. Cost is measured by the
 * number of row objects on the stage and by the garbage of one idle frame. The translation test
 * runs a small HTTP service of its own.
 */
using System.Net;
using System.Net.Sockets;
using Tavrin;
using Tests.Journeys;

namespace Tests.Ui;

/// <summary>Chat and mail with years of talk in them.</summary>
[Collection(Journey.OneAtATime)]
public class ChatScreenTests
{
    [Fact]
    public void A_chat_of_years_costs_as_much_as_a_short_one()
    {
        using var desk = new Desk();
        desk.Player.mContinentChannelUID = 1;
        var lines = desk.Player.GetChatList(1);
        for (int i = 0; i < 5000; i++)
            lines.Add(new()
            {
                from_dominion = new() { uid = (ulong)i % 3, name = $"Lord {i % 3}" },
                msg = string.Concat(Enumerable.Repeat("We march at eight. ", 1 + i % 9))
            });
        PopUpManager.CreatePopUp("Panel_Chat", true, 1);
        desk.Step(32);
        // Of 5000 lines only those near the visible part may have a row object, so the count must
        // not grow with the list.
        Assert.InRange(desk.Stage.FindAll<BoxChatLogItem>().Count, 4, 20);
        for (int i = 0; i < 5; i++)
        {
            desk.Receive(new CHAT_NOTI { channel_uid = 1, chat_info = new() { from_dominion = new() { uid = 2, name = "Berta" }, msg = "Good" } });
            desk.Step();
        }
        Assert.Equal(5005, lines.Count);
        // Gives the new lines a few frames to be laid out; the idle frame measured next must
        // allocate nothing.
        desk.Step(3);
        Assert.Equal(0, Garbage.Of(() => desk.Step()));
    }

    [Fact]
    public void Two_thousand_mails_are_listed_as_fast_as_ten()
    {
        using var desk = new Desk();
        PopUpManager.CreatePopUp("Panel_Mail", true, 1);
        desk.Step(3);
        // The uids run downwards from 9000, and the two thousand mails arrive in a single message.
        desk.Receive(new GET_MY_MAILBOX_RES
        {
            mailbox_type = 1,
            mails = [.. Enumerable.Range(0, 2000).Select(i => new MAIL_BRIEF_INFO { mailbox_uid = (ulong)(9000 - i), mail_type = 1, location = new() })]
        });
        desk.Step();
        Assert.InRange(desk.Stage.FindAll<UIMailboxItem>().Count, 4, 20);
        // One that comes late, of another mailbox, is not mixed in.
        desk.Receive(new GET_MY_MAILBOX_RES { mailbox_type = 0, mails = [new() { mailbox_uid = 99999 }] });
        desk.Step(3);
        Assert.Equal(0, Garbage.Of(() => desk.Step()));
    }

    [Fact]
    public void Who_has_no_guild_goes_from_its_empty_chat_to_find_one()
    {
        using var desk = new Desk();
        PopUpManager.CreatePopUp("Panel_Chat", true, 1);
        desk.Robot.Tap("TAB_GUILD");
        desk.Robot.Tap("btnGuild");
        desk.Robot.WaitFor("Panel_GuildWithout(Clone)");
    }

    /// <summary>
    /// A pair counts only as a word of its own: a third number, a missing or negative first number
    /// or a trailing comma rules it out. Size matters too, since 200 is accepted while 600 and 1000
    /// are not.
    /// </summary>
    [Theory]
    [InlineData("come to 12:30 or 100:200 now", "12,30 100,200")]
    [InlineData("1:2:3 1000:5 :7 -5:10 9:9, 600:10", "")]
    public void Words_that_name_a_tile_lead_there(string line, string places) =>
        Assert.Equal(places, string.Join(' ', Panel_ChattingPopup.Places(line).Select(one => $"{one.Place.tile_x},{one.Place.tile_y}")));

    /// <summary>
    /// An answer counts only if its root element is string, in whatever namespace, and entities
    /// such as &amp;amp; are decoded. Other markup, a document type or bare text gives null.
    /// </summary>
    [Theory]
    [InlineData("<string xmlns=\"urn:texts\">Guten &amp; Tag</string>", "Guten & Tag")]
    [InlineData("<html>no</html>", null)]
    [InlineData("<!DOCTYPE string [<!ENTITY a \"b\">]><string>&a;</string>", null)]
    [InlineData("busy", null)]
    public void Only_a_translation_is_taken_for_one(string answer, string? text) => Assert.Equal(text, Translations.Read(answer));

    [Fact]
    public void What_others_say_is_translated_and_nobody_s_own_words()
    {
        // Port 0 lets the system pick a free port, which is read back from LocalEndpoint below.
        using var service = new TcpListener(IPAddress.Loopback, 0);
        service.Start();
        _ = Task.Run(async () =>
        {
            while (true)
            {
                using var client = await service.AcceptTcpClientAsync();
                using var reader = new StreamReader(client.GetStream(), leaveOpen: true);
                // Reads the request up to the empty line that ends its headers; the answer is the
                // same whatever was asked.
                while (await reader.ReadLineAsync() is { Length: > 0 }) { }
                // Without a Content-Length, closing the connection is what marks the end of the
                // body.
                await client.GetStream().WriteAsync("HTTP/1.1 200 OK\r\nConnection: close\r\n\r\n<string>Translated</string>"u8.ToArray());
            }
        });
        using var desk = new Desk();
        Game.Settings.Set(Translations.AddressKey, $"http://{service.LocalEndpoint}");
        Common.instance.AUTOTRANS = 1;
        try
        {
            (desk.Player.mUID, desk.Player.mContinentChannelUID) = (1, 1);
            // The player has uid 1, so the first line is his own and only the second may be
            // translated.
            desk.Player.GetChatList(1).AddRange([new() { from_dominion = new() { uid = 1 }, msg = "Mine" },
                new() { from_dominion = new() { uid = 2 }, msg = "Deins" }]);
            PopUpManager.CreatePopUp("Panel_Chat", true, 1);
            string[] Said() =>
                [.. desk.Stage.FindAll<BoxChatLogItem>().SelectMany(static row => row.Node.GetAllInChildren<UILabel>())
                    .Where(static l => l.Node.Name.StartsWith("_lblContent", StringComparison.Ordinal)).Select(static l => l.Text).Order()];
            // The answer comes over a real connection, so frames alone are not enough: each round
            // also waits a millisecond.
            for (int i = 0; i < 20_000 && !Said().Contains("Translated"); i++)
            {
                desk.Step();
                Thread.Sleep(1);
            }
            // Sixty more frames give a wrongly requested translation of the player's own line time
            // to show up.
            desk.Step(60);
            Assert.Equal(["Mine", "Translated"], Said());
        }
        finally { Common.instance.AUTOTRANS = 0; }
    }
}
