namespace Bake;

/// <summary>How a hero holds chest and head, in degrees.</summary>
/// <param name="Body">Turn of the shoulders.</param>
/// <param name="Head">Turn of the head.</param>
/// <param name="Tilt">Of the head toward a shoulder.</param>
/// <param name="Nod">Chin down.</param>
/// <param name="Side">Where the hero's weapon is: 1 for the left of the picture, -1 for its right.</param>
/// <param name="Raised">Held up rather than carried on the back.</param>
public sealed record Bearing(float Body, float Head, float Tilt, float Nod, int Side, bool Raised)
{
    public static Bearing Of(HeroLook look, int code)
    {
        var r = new Rng((uint)code * 31);
        int side = code % 2 == 0 ? 1 : -1;
        // The proud lift their chin, the stern look from under their brows.
        float nod = look.Mood switch { Mood.Stern => 7, Mood.Smirk => -5, Mood.Calm => -2, _ => 2 };
        return new(side * r.Range(10, 26), side * r.Range(4, 20) * (code % 5 == 0 ? -1 : 1), r.Jitter(look.Mood is Mood.Stern ? 3 : 9), nod, -side,
            look.Holds != Holds.Tool || code % 4 != 1);
    }

    /// <returns>Where fire burns in the hero's hand, if there is any.</returns>
    public Vector3? Draw(Mesh m, HeroLook look)
    {
        const float degree = MathF.PI / 180;
        var arms = new HeroArms(look, Side);
        m.At(0, 0, look.Woman ? 0.24f : 0.17f, () =>
        {
            Garments.Draw(m, new Bust(look), -Side);
            if (!Raised) arms.Carried(m);
        }, Body);
        if (Raised && look.Holds != Holds.Nothing) arms.Held(m);
        // The head moves about the top of the neck.
        var neck = new Vector3(0, -0.15f, -0.6f);
        // Round heads and long ones.
        var turn = Matrix4x4.CreateTranslation(-neck) * Matrix4x4.CreateScale(1 + 0.035f * look.Build, 1, 1 - 0.06f * look.Build)
            * Matrix4x4.CreateRotationX(-Nod * degree) * Matrix4x4.CreateRotationY(Tilt * degree) * Matrix4x4.CreateRotationZ(Head * degree)
            * Matrix4x4.CreateTranslation(neck);
        m.With(turn, () =>
        {
            var face = new Face(look);
            face.Draw(m, Vector3.TransformNormal(Vector3.UnitY, Matrix4x4.Transpose(turn)));
            new Locks(look).Draw(m);
            new Beards(look, face).Draw(m);
            new Marks(look, face).Draw(m);
            Headgear.Draw(m, look);
        });
        return look.Holds == Holds.Fire ? arms.Fire : null;
    }
}
