/*
 * Once set up, the jet is driven by UpdateJet, which KyStageJetManager calls on its jets in each
 * frame. BigJetTimes says from the clock alone whether the jet is on, warning or falling. Sounds
 * must start just once though the calls repeat, so BeginSound, Warn and Fall each hang on a
 * change: an effect object that is not yet in the wanted state, or a loop that still plays. The
 * ids of the two looping sounds are kept so that they can be stopped later.
 */
using System.Collections;

namespace Vandrix;

/// <summary>The great jet: it announces itself, rises with the logo on top, and falls.</summary>
public sealed class KyStageJetBig : KyStageJet
{
    /// <summary>So much the loop begins before the end of the sound with which the jet starts.</summary>
    private const float SoundOverlap = 0.03f;
    private const double WarningFadeSeconds = 0.1;
    private static readonly int s_rise = Animator.StringToHash("Rise"), s_fall = Animator.StringToHash("Fall");

    public AudioClip? m_jetSeBigStart, m_jetSeBigLoop, m_jetSeBigEnd, m_jetSePrecursor;

    /// <summary>What shows while it announces itself: created by its name, or else the object.</summary>
    public string m_jetPrecursorFxName = "";

    /// <inheritdoc cref="m_jetPrecursorFxName"/>
    public SceneObject? m_jetPrecursorFxObject;
    public Animator? m_logoRootAnimator;

    private int m_seIdBigLoop = KyAudioManager.NoSe, m_seIdPrecursor = KyAudioManager.NoSe;

    protected override IEnumerator Prepare()
    {
        yield return base.Prepare();
        // A name wins over an assigned object, since what is created by it replaces the field.
        if (m_jetPrecursorFxName.Length > 0) yield return Create(m_jetPrecursorFxName, made => m_jetPrecursorFxObject = made);
        // Hidden from the start, because Warn takes the object's active state as its memory of the
        // last warning.
        if (m_jetPrecursorFxObject != null) m_jetPrecursorFxObject.SetActive(false);
    }

    public override void UpdateJet(DateTime startDate, DateTime now)
    {
        if (!m_isInit) return;
        bool isOn = BigJetTimes.IsOn(now);
        // Has to come before updateJetEnable: an effect that is still inactive while the jet is
        // due marks the first frame of the eruption.
        if (isOn && m_jetFxObject != null && !m_jetFxObject.ActiveSelf) BeginSound();
        updateJetEnable(isOn);
        Warn(BigJetTimes.IsWarning(now));
        if (!isOn || BigJetTimes.IsFalling(now)) Fall();
        else SendLogo(s_fall, s_rise);
    }

    protected override void DestructionStep()
    {
        // Both sounds loop, so they would outlast the jet if they were not stopped here.
        KyAudioManager.StopSeById(m_seIdBigLoop);
        KyAudioManager.StopSeById(m_seIdPrecursor);
    }

    private void BeginSound()
    {
        StopSmallJets();
        if (m_jetSeBigStart != null) Play(m_jetSeBigStart);
        // A start sound of 2 seconds lets the loop begin after 1.97; without a start sound it
        // begins at once.
        float delay = m_jetSeBigStart != null ? m_jetSeBigStart.Length - SoundOverlap : 0;
        if (m_jetSeBigLoop != null) m_seIdBigLoop = Play(m_jetSeBigLoop, delay, isLoop: true, ignoresFadeIn: true);
    }

    private void Warn(bool isOn)
    {
        // Goes on only when the warning changes. Without a warning object there is no warning
        // sound either.
        if (m_jetPrecursorFxObject == null || m_jetPrecursorFxObject.ActiveSelf == isOn) return;
        m_jetPrecursorFxObject.SetActive(isOn);
        if (m_jetSePrecursor == null) return;
        if (isOn)
        {
            StopSmallJets();
            m_seIdPrecursor = Play(m_jetSePrecursor, isLoop: true);
        }
        else KyAudioManager.StopSeById(m_seIdPrecursor, WarningFadeSeconds);
    }

    private void Fall()
    {
        // Fall runs in each frame while the jet is off or falling. The loop still playing is what
        // lets the end sound through, and stopping it keeps later frames silent.
        if (KyAudioManager.IsPlayingSe(m_seIdBigLoop))
        {
            KyAudioManager.StopSeById(m_seIdBigLoop);
            if (m_jetSeBigEnd != null) Play(m_jetSeBigEnd);
        }
        if (m_collider != null) m_collider.Enabled = false;
        SendLogo(s_rise, s_fall);
    }

    private void SendLogo(int reset, int set)
    {
        if (m_logoRootAnimator == null) return;
        // A trigger stays set until a transition uses it up, so a leftover opposite one could send
        // the logo the wrong way later.
        m_logoRootAnimator.ResetTrigger(reset);
        m_logoRootAnimator.SetTrigger(set);
    }

    private void StopSmallJets()
    {
        KyStageJetManager? manager = GetComponentInParent<KyStageJetManager>();
        if (manager == null) return;
        foreach (KyStageJet jet in manager.Jets)
            if (jet is KyStageJetSmall) KyAudioManager.StopSe(KyStageJetSmall.Sound);
    }
}
