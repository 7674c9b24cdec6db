/*
 * Measures one message arriving at an open chat or mail panel, together with the stage's next
 * step. Each benchmark has its own setup, which opens only its panel through the shared Open.
 * Drawing is not timed: the window is drawn while the page is being shown, and later only disposed
 * of.
 */
using BenchmarkDotNet.Attributes;
using Engine;
using Gallery;
using Tavrin;
using Tavrin.Packet;

namespace Bench;

/// <summary>Chat and mail of a player with years of talk behind him, each with the frame that shows it.</summary>
[MemoryDiagnoser, ShortRunJob]
public class TalkBench
{
    private readonly GET_MY_MAILBOX_RES _mails = new()
    {
        mailbox_type = 1,
        mails = [.. Enumerable.Range(0, 2000).Select(static i => new MAIL_BRIEF_INFO { mailbox_uid = (ulong)(9000 - i), mail_type = 1, location = new() })],
    };
    private GameWindow _window = null!;
    private Stage _stage = null!;

    private void Open(string screen) => (_window, _stage) = PageBench.Show(new("talk", "dominion", r =>
    {
        PopUpManager.CreatePopUp(screen, true, 1);
        r.Step(30);
    }, static me => me.GetChatList(1).AddRange(Enumerable.Range(0, 5000).Select(static i => new CHAT_INFO
    {
        from_dominion = new() { uid = (ulong)i % 3, name = $"Lord {i % 3}" },
        msg = string.Concat(Enumerable.Repeat("We march at eight. ", 1 + i % 9)),
    }))));

    [GlobalSetup(Target = nameof(HearLine))]
    public void OpenChat() => Open("Panel_Chat");

    [GlobalSetup(Target = nameof(ListMails))]
    public void OpenMail() => Open("Panel_Mail");

    [GlobalCleanup]
    public void Close() => _window.Dispose();

    [Benchmark(Description = "a new line in a chat of 5,000")]
    public void HearLine()
    {
        SampleGame.Receive(new CHAT_NOTI { channel_uid = 1, chat_info = new() { from_dominion = new() { uid = 2, name = "Berta" }, msg = "Good" } });
        _stage.Step(1 / 60f);
    }

    [Benchmark(Description = "a list of 2,000 mails")]
    public void ListMails()
    {
        // The same answer is handed in on each call, so making its 2,000 entries is not timed.
        SampleGame.Receive(_mails);
        _stage.Step(1 / 60f);
    }
}
