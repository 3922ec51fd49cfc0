namespace Vandrix;

/// <summary>Shifts an object sideways, once, to fit the shape of the screen.</summary>
public sealed class KyBattleFxAdjustPositionAspectRaito : Component
{
    /// <summary>From width divided by height, 0 to 1, to the factor.</summary>
    public AnimationCurve m_Ratio = AnimationCurve.Constant(1);

    protected override void StartStep()
    {
        float aspect = Math.Clamp(Application.Screen.Width / (float)Application.Screen.Height, 0, 1);
        Transform.LocalPosition *= new Vector3(m_Ratio.Evaluate(aspect), 1, 1);
    }
}
