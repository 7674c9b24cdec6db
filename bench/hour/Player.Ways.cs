using System.Diagnostics;
using Tavrin;

namespace Bench;

// To and fro between the scenes, in real time, as other cores make things ready meanwhile.
internal sealed partial class Player
{
    /// <summary>Milliseconds that each way between two scenes took.</summary>
    public Dictionary<string, List<double>> Ways { get; } = [];

    private void NoteWay(string name, long start)
    {
        if (!Ways.TryGetValue(name, out var times)) Ways[name] = times = [];
        times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
    }

    public void PlayWays()
    {
        foreach (bool map in (bool[])[true, false])
        {
            string way = map ? "to the map" : "to the town";
            long start = Stopwatch.GetTimestamp();
            Do($"{way}: clouds", () =>
            {
                SceneBase.Instance!.ShowScene(map ? GameScenes.Map : GameScenes.Castle);
                _robot.WaitFor(way, () => GameScenes.IsIn(map ? GameScenes.Map : GameScenes.Castle));
            });
            NoteWay(way, start);
            Do($"{way}: arriving", () => _robot.Step(2 * FramesASecond));
        }
        BackToTitle("title");
    }
}
