namespace Tavrin;

/// <summary>The castle has reached a new level: fireworks over its towers, and everybody hears of it.</summary>
public sealed class CastleFeast : Component
{
    const int Rockets = 24;
    const float Between = 0.18f, Size = 2.4f, NoticeSeconds = 4;
    /// <summary>They stand out from roofs of every colour.</summary>
    static readonly Colour[] colours = [Colour.Parse("ffa51e"), Colour.Parse("ff2f6e"), Colour.Parse("8a4dff"), Colour.Parse("1fa8ff")];

    int left = Rockets;

    public void Begin(int level)
    {
        GameSoundManager.Instance.PlaySFX(GameSoundManager.GameSound.snd_castle_level);
        Common.Notification(Common.NOTIFICATION_TYPE.NOTIFICATION_TOP, Game.Text("castle_feast_text"), Game.Text("castle_feast", level), NoticeSeconds,
            low: true);
        CallRepeatedly(Rise, 0.3f, Between);
    }

    void Rise()
    {
        if (left-- == 0)
        {
            Node.Destroy();
            return;
        }
        if (Stage.Templates.Create("Firework", Node) is not { } rocket) return;
        ParticleSystem.ScaleTree(rocket, Size);
        rocket.LocalPosition = new((left * 3 % 5 - 2) * 2.6f + Stage.Random.NextSingle(), 3.4f + Stage.Random.NextSingle() * 2, 0);
        ParticleSystem.SetStartColour(rocket, colours[Stage.Random.Next(colours.Length)]);
    }
}
