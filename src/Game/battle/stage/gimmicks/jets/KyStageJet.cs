using System.Collections;

namespace Vandrix;

/// <summary>A stream that carries the heroes in it upward while it is on.</summary>
public abstract class KyStageJet : Component
{
    /// <summary>Created for the stream, unless there is no name.</summary>
    public string m_jetFxName = "";
    public AudioClip? m_jetSe;

    /// <summary>Nearer its sound gets no louder, and farther away it is silent; -1 for the usual.</summary>
    public int m_minDistance = -1, m_maxDistance = -1;
    public JetParam m_jetParam = new();
    public CapsuleCollider? m_collider;

    protected bool m_isInit;
    protected SceneObject? m_jetFxObject;

    public JetParam Param => m_jetParam;

    /// <param name="startDate">when the room was opened</param>
    public virtual void UpdateJet(DateTime startDate, DateTime now) { }

    protected override IEnumerator? StartRoutineStep()
    {
        yield return Prepare();
        m_isInit = true;
    }

    protected virtual IEnumerator Prepare()
    {
        m_jetParam.trans = Transform;
        if (m_collider != null) m_collider.Enabled = false;
        if (m_jetFxName.Length > 0) yield return Create(m_jetFxName, made => m_jetFxObject = made);
        if (m_jetFxObject != null) m_jetFxObject.SetActive(false);
    }

    /// <summary>Beside the jet, once the stage is ready.</summary>
    protected IEnumerator Create(string effect, Action<SceneObject?> keep)
    {
        while (!KyBattleController.IsReadyStage()) yield return null;
        keep(KyBattleFactory.CreateEffect(
            effect, Vector3.Zero, Quaternion.Identity, Vector3.One, 1, Transform.Parent, aIsLocal: true, selfManage: true));
    }

    protected void updateJetEnable(bool on)
    {
        if (m_collider != null) m_collider.Enabled = on;
        if (m_jetFxObject != null && m_jetFxObject.ActiveSelf != on)
        {
            m_jetFxObject.SetActive(on);
            if (on && m_jetSe != null) Play(m_jetSe);
        }
        if (!on || m_collider == null) return;

        float height = m_jetParam.endPushPowerLimitDist, radius = m_collider.Radius;
        m_collider.Height = height + 2 * radius;
        m_collider.Center = new Vector3(0, height * 0.5f - radius, 0);
    }

    protected int Play(AudioClip sound, float delay = 0, bool isLoop = false, bool ignoresFadeIn = false) => KyAudioManager.PlaySe3D(
        sound, Transform.Position, delay, isLoop: isLoop, isIgnoreLoopFadeIn: ignoresFadeIn, minDistance: m_minDistance, maxDistance: m_maxDistance);
}
