/*
 * Writes the value of a clock-driven curve into one float property of all the materials of a mesh.
 * Creation finds the renderer and its materials, then the start routine writes to them at each
 * pause until the component goes. The materials count as this component's own and are destroyed
 * with it.
 */
using System.Collections;

namespace Vandrix;

/// <summary>Lets one number of a mesh's materials follow the battle's clock.</summary>
public sealed class KyStageChangeParamWithTime : Component
{
    /// <summary>Without one, its own.</summary>
    public SceneObject? m_targetObject;
    public string m_changeFloatPropName = "";

    /// <summary>Seconds between two steps.</summary>
    public float m_waitTime = 0.1f;

    /// <summary>See <see cref="BattleClockCurve"/>.</summary>
    public AnimationCurve m_changeCurve = AnimationCurve.Linear(0, 0, 180, 1);
    public bool m_isFixedBlendTime, m_isLimitedOutOfRange;
    public float m_stopTimeBeforeEnd = 30;

    private MeshRenderer? m_renderer;
    private Material?[] m_targetMaterials = [];
    private int m_changeFloatPropID;

    protected override void CreationStep()
    {
        // Resolved once, so a name changed after creation has no effect.
        m_changeFloatPropID = Shader.PropertyId(m_changeFloatPropName);
        if (m_targetObject == null) m_targetObject = SceneObject;
        m_renderer = m_targetObject.GetComponent<MeshRenderer>();
        if (m_renderer != null) m_targetMaterials = m_renderer.Materials;
    }

    protected override IEnumerator StartRoutineStep()
    {
        // With the default fields and a battle of 360 seconds, 90 elapsed seconds read the curve
        // at 45 and give 0.25; writing stops at 300 seconds.
        var curve = new BattleClockCurve(m_changeCurve, m_isFixedBlendTime, m_isLimitedOutOfRange, m_stopTimeBeforeEnd);
        var pause = new WaitSeconds(m_waitTime);
        // Without a renderer the array stays empty and the routine ends at once. While the curve
        // has no value, the materials keep the last one written.
        while (m_targetMaterials.Length > 0)
        {
            foreach (Material? material in m_targetMaterials)
                if (material != null && curve.Now is { } value) material.SetFloat(m_changeFloatPropID, value);
            yield return pause;
        }
    }

    protected override void DestructionStep()
    {
        foreach (Material? material in m_targetMaterials) Destroy(material);
    }
}
