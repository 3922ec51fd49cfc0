using System.Collections;

namespace Vandrix;

/// <summary>Turns the sky, and lets it and the light go through their colours as the battle's clock runs.</summary>
public sealed class KyBlendSkyBox : Component
{
    private static readonly int RotationID = Shader.PropertyId("_Rotation"), SkyBlendID = Shader.PropertyId("_SkyBlend");

    public Material? m_mat;

    /// <summary>Degrees for each step, and the seconds between two.</summary>
    public Vector3 m_rotationSpeed = new(0, 0.05f, 0);
    public float m_waitTime = 0.1f;

    /// <summary>See <see cref="BattleClockCurve"/>.</summary>
    public AnimationCurve m_blendCurve = AnimationCurve.Linear(0, 0, 180, 3);
    public bool m_isFixedBlendTime, m_isLimitedOutOfRange;
    public float m_stopTimeBeforeEnd = 30;

    public Light? m_characterLight;

    /// <summary>By rising timing. Beyond the last one the light goes back to the first.</summary>
    public BlendLightColorData[] m_blendLightColorDataArray = [];

    public Color LightColorAt(float blend)
    {
        BlendLightColorData[] steps = m_blendLightColorDataArray;
        Color color = steps[0].blendColor;
        for (int i = 1; i < steps.Length; i++)
            color = Color.Lerp(color, steps[i].blendColor, Maths.InverseLerp(steps[i - 1].blendTiming, steps[i].blendTiming, blend));
        return Color.Lerp(color, steps[0].blendColor, blend - steps[^1].blendTiming);
    }

    protected override IEnumerator StartRoutineStep()
    {
        var curve = new BattleClockCurve(m_blendCurve, m_isFixedBlendTime, m_isLimitedOutOfRange, m_stopTimeBeforeEnd);
        var pause = new WaitSeconds(m_waitTime);
        while (m_mat != null)
        {
            Vector3 turned = m_mat.GetVector(RotationID).AsVector3() + m_rotationSpeed;
            m_mat.SetVector(RotationID,
                new Vector4(Maths.Repeat(turned.X, 360), Maths.Repeat(turned.Y, 360), Maths.Repeat(turned.Z, 360), 0));
            if (curve.Now is { } blend)
            {
                m_mat.SetFloat(SkyBlendID, blend);
                if (m_characterLight != null && m_blendLightColorDataArray.Length > 0) m_characterLight.Color = LightColorAt(blend);
            }
            yield return pause;
        }
    }

    /// <summary>The material outlives the stage, and the next battle begins by day.</summary>
    protected override void DestructionStep()
    {
        if (m_mat != null) m_mat.SetFloat(SkyBlendID, 0);
    }

    /// <summary>The light's colour at one value of the blend.</summary>
    [TemplateRecord]
    public sealed class BlendLightColorData
    {
        public float blendTiming;
        public Color blendColor;
    }
}
