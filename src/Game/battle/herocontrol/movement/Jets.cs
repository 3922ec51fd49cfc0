namespace Vandrix;

/// <summary>What the jets in which a body stands do to its velocity in one step.</summary>
internal static class Jets
{
    public static void Lift(List<JetParam> jets, Vector3 place, ref Vector3 move, float dt)
    {
        float fall = 1;
        foreach (JetParam jet in jets)
        {
            Vector3 up = jet.trans.Up;
            float height = MathF.Max(0, Vector3.Dot(place - jet.trans.Position, up));
            float span = MathF.Max(0.001f, jet.endPushPowerLimitDist - jet.beginPushPowerLimitDist);
            float left = Math.Clamp(1 - (height - jet.beginPushPowerLimitDist) / span, 0, 1);
            move += up * (MathF.Pow(left, jet.pushPowerLimitRate) * jet.pushPower * dt);
            fall *= jet.fallRate;
        }
        if (move.Y < 0) move.Y *= fall;
    }
}
