/*
 * Shapes progress and motion with functions that hold no state between calls. An easing maps t to
 * a weight and does not clamp t itself; Curve builds one from keys that its closure keeps.
 * SmoothDamp instead advances one step per call and needs the same velocity variable handed back
 * each time.
 */
namespace Engine;

public delegate float Easing(float t);

/// <summary>Curves from 0 to 1 and the smoothing helpers of moving things.</summary>
public static class Ease
{
    public static readonly Easing Linear = static t => t;
    public static readonly Easing InOut = static t => t * t * (3 - 2 * t);
    public static readonly Easing Out = static t => 1 - (1 - t) * (1 - t);
    public static readonly Easing In = static t => t * t;
    /// <summary>
    /// Passes its end before settling: at t = 0.5 it is already about 1.09.
    /// </summary>
    public static readonly Easing OutBack = static t => 1 + 2.70158f * MathF.Pow(t - 1, 3) + 1.70158f * MathF.Pow(t - 1, 2);
    public static readonly Easing InBack = static t => 2.70158f * t * t * t - 1.70158f * t * t;

    /// <summary>A curve through keys (time, value, slope in, slope out).</summary>
    public static Easing Curve(params (float Time, float Value, float In, float Out)[] keys) => t =>
    {
        if (t <= keys[0].Time) return keys[0].Value;
        for (int i = 1; i < keys.Length; i++)
        {
            // With keys in ascending time, t lies after the previous key here, so span is above
            // zero even where two keys share a time.
            if (t > keys[i].Time) continue;
            var (a, b) = (keys[i - 1], keys[i]);
            float span = b.Time - a.Time, s = (t - a.Time) / span, s2 = s * s, s3 = s2 * s;
            // Slopes are per unit of time, so span scales them to the 0 to 1 range of s.
            return (2 * s3 - 3 * s2 + 1) * a.Value + (s3 - 2 * s2 + s) * span * a.Out + (3 * s2 - 2 * s3) * b.Value + (s3 - s2) * span * b.In;
        }
        return keys[^1].Value;
    };

    /// <summary>Moves towards a target without overshoot; the caller keeps the velocity.</summary>
    public static float SmoothDamp(float current, float target, ref float velocity, float time, float delta, float fastest = float.PositiveInfinity)
    {
        time = MathF.Max(0.0001f, time);
        if (delta <= 0) return current;
        float omega = 2 / time, x = omega * delta, decay = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
        // Caps the distance chased: with fastest 10 and time 0.5, a target 100 away is treated as
        // 5 away.
        float most = fastest * time, change = Math.Clamp(current - target, -most, most), goal = current - change;
        float v = (velocity + omega * change) * delta;
        velocity = (velocity - omega * v) * decay;
        float result = goal + (change + v) * decay;
        // True when the step reached or passed the target from either side.
        if (target - current > 0 == result > target)
        {
            result = target;
            velocity = 0;
        }
        return result;
    }

    /// <summary>
    /// The clamp also cuts off the overshoot of OutBack and InBack.
    /// </summary>
    public static float Lerp(float a, float b, float t) => a + (b - a) * Math.Clamp(t, 0, 1);

    /// <summary>The unit vector; of zero it is zero.</summary>
    public static Vector3 Unit(Vector3 v) => v.LengthSquared() < 1e-12f ? default : Vector3.Normalize(v);
    public static Vector2 Unit(Vector2 v) => v.LengthSquared() < 1e-12f ? default : Vector2.Normalize(v);
}
