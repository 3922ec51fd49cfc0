/*
 * Drives the effects that show a land's state: barrier, capture, warning, growth and full size.
 * SetStageLand must run first; it copies the templates once, and FrameStep does nothing until
 * then. From there FrameStep reads the land while the battle runs, repaints when the owner has
 * changed, and switches the copies on and off through UpdateCapture and UpdateGrowth. The warning
 * and expansion rings share one blink phase and are painted in the owner's colours, while the
 * capture effects take those of the group that is capturing. _onDestroy lets go of the copies.
 */
using System.Diagnostics.CodeAnalysis;
using Colors = Vandrix.KyStageLandFxKeyColorParam;

namespace Vandrix;

/// <summary>Shows what happens on a land: that it is guarded, is being taken, grows, or has grown as far as it can.</summary>
[SuppressMessage("Design", "CA1001", Justification = "A component lets go of what it has when it is destroyed.")]
public sealed class KyStageLandFxBarrier : YbComponent, KyConfigParam.IEventReceiver
{
    private const string TARGET_MAT_NAME_INCLUDE_CAPTURE = "pt_key_capture", TARGET_MAT_NAME_INCLUDE_CAPTURE_SPEED = "pt_speed_";
    /// <summary>
    /// TintedEffect looks for these parts in material names, so the shorter the part, the more
    /// materials it takes in.
    /// </summary>
    private const string TARGET_MAT_NAME_INCLUDE_AREA_WARNING = "pt_base_warning_",
        TARGET_MAT_NAME_INCLUDE_AREA_EXPANSION = "pt_base_warning_";
    private const string TARGET_MAT_NAME_INCLUDE_AREA_MAX = "pt_";

    /// <summary>The width for which the templates of rings are made.</summary>
    private const float RingSize = 39.5f;
    private const float FullFlashSeconds = 1;

    private KyStageLand? m_stageLandLink;
    private SceneObject m_goFxBarrier = null!;
    private KyBattleFxTeamColorSetting[] m_TeamColorSettingsBarrier = [];
    private TintedEffect m_capture = null!, m_captureStrong = null!, m_captureSpeed = null!;
    private TintedEffect m_warning = null!, m_expansion = null!, m_full = null!;
    /// <summary>
    /// The groups last painted, for the rings and for the capture effects; they save painting the
    /// capture effects anew in each frame.
    /// </summary>
    private int m_lastGroupId, m_lastCaptureGroupId;
    private float m_maxAreaSize;
    /// <summary>
    /// True once the full ring has flashed for the present stay at the limit, so that it flashes
    /// once and not in each frame.
    /// </summary>
    private bool m_isEmitAreaMaxEffect;

    /// <summary>In radians, and radians a second.</summary>
    private float m_elapsedTimeAlpha, m_areaWarningExpansionBlinkSpeedScale;
    private EBattleState m_battleState;

    public enum EBattleState { None, Running, Exit }

    /// <summary>
    /// Use it only behind a null check of m_stageLandLink, as FrameStep and OnQualityLevelChanged
    /// have.
    /// </summary>
    private KyStageLand Land => m_stageLandLink!;

    public void SetStageLand(Camera? aBattleCamera, KyStageLand? aStageLand, SceneObject aPfbBarrierFx,
        SceneObject aPfbCaptureFx, SceneObject aPfbCaptureStrongFx, SceneObject aPfbCaptureStrongSpeedFx,
        Colors aBaseCaptureColorParamBloom, Colors aBaseCaptureColorParamNonBloom, float aAreaWarningExpansionBlinkSpeedScale,
        SceneObject aPfbAreaWarningFx, Colors aAreaWarningColorParamBloom, Colors aAreaWarningColorParamNonBloom,
        SceneObject aPfbAreaExpansionFx, Colors aAreaExpansionColorParamBloom, Colors aAreaExpansionColorParamNonBloom,
        SceneObject aPfbAreaMaxFx, Colors aAreaMaxColorParamBloom, Colors aAreaMaxColorParamNonBloom)
    {
        if (aStageLand == null) return;
        m_stageLandLink = aStageLand;
        // Never below RingSize: a limit of 20 gives 39.5, a limit of 50 gives 50. Ring and the
        // calls of Repeat divide by it, so it must be set before the rings are made.
        m_maxAreaSize = MathF.Max(RingSize, aStageLand.MaxAreaSize);
        m_areaWarningExpansionBlinkSpeedScale = aAreaWarningExpansionBlinkSpeedScale;

        m_goFxBarrier = Copy(aPfbBarrierFx, aStageLand.Transform);
        m_goFxBarrier.SetActive(false);
        m_TeamColorSettingsBarrier = m_goFxBarrier.GetComponents<KyBattleFxTeamColorSetting>();

        (Colors bloom, Colors plain) = (aBaseCaptureColorParamBloom, aBaseCaptureColorParamNonBloom);
        // The speed effect belongs to the view and hangs on the camera; without one it hangs on
        // the land.
        Transform view = aBattleCamera == null ? aStageLand.Transform : aBattleCamera.Transform;
        m_capture = new TintedEffect(aPfbCaptureFx, aStageLand.Transform, TARGET_MAT_NAME_INCLUDE_CAPTURE, bloom, plain);
        m_captureStrong = new TintedEffect(aPfbCaptureStrongFx, aStageLand.Transform, TARGET_MAT_NAME_INCLUDE_CAPTURE, bloom, plain);
        m_captureSpeed = new TintedEffect(aPfbCaptureStrongSpeedFx, view, TARGET_MAT_NAME_INCLUDE_CAPTURE_SPEED, bloom, plain);

        m_warning =
            Ring(aPfbAreaWarningFx, TARGET_MAT_NAME_INCLUDE_AREA_WARNING, aAreaWarningColorParamBloom, aAreaWarningColorParamNonBloom);
        m_expansion = Ring(aPfbAreaExpansionFx, TARGET_MAT_NAME_INCLUDE_AREA_EXPANSION, aAreaExpansionColorParamBloom,
            aAreaExpansionColorParamNonBloom);
        m_full = Ring(aPfbAreaMaxFx, TARGET_MAT_NAME_INCLUDE_AREA_MAX, aAreaMaxColorParamBloom, aAreaMaxColorParamNonBloom);
        // Comes last because it paints the barrier and the three rings, which must exist by then.
        PaintForOwner();
    }

    public void OnQualityLevelChanged(int aLevel)
    {
        // Only the barrier is painted here. The tinted effects read their current colours at their
        // next Paint.
        if (m_stageLandLink != null) PaintBarrier();
    }

    protected override void FrameStep()
    {
        if (m_stageLandLink == null) return;
        if (!KyBattleUtility.IsBattleRunning())
        {
            // Before the battle has run there is nothing to hide; after it, the capture effects
            // are hidden once, on the way from Running to Exit.
            if (m_battleState != EBattleState.Running) return;
            ShowCapture(isShown: false);
            m_battleState = EBattleState.Exit;
            return;
        }
        if (m_battleState == EBattleState.None) m_battleState = EBattleState.Running;
        // The comparison is with CompleteGroupId, but PaintForOwner takes GroupId. If GroupId
        // changes first, the rings keep the old colours until CompleteGroupId follows.
        if (m_lastGroupId != Land.CompleteGroupId) PaintForOwner();
        m_goFxBarrier.SetActive(Land.IsGuardingArea);
        UpdateCapture();
        UpdateGrowth();
    }

    protected override void _onDestroy()
    {
        // Nothing was made if SetStageLand never ran or was given no land.
        if (m_capture is null) return;
        Destroy(m_goFxBarrier);
        foreach (TintedEffect effect in (ReadOnlySpan<TintedEffect>)[m_capture, m_captureStrong, m_captureSpeed, m_warning, m_expansion, m_full])
            effect.Dispose();
    }

    private TintedEffect Ring(SceneObject template, string tintedName, Colors bloom, Colors plain)
    {
        var ring = new TintedEffect(
            template, Land.m_postAreaTransform == null ? Land.Transform : Land.m_postAreaTransform, tintedName, bloom, plain);
        ring.Transform.LocalPosition = Vector3.Zero;
        // Undoes the template's width: with m_maxAreaSize 39.5 the scale is about 0.025 across.
        // The height stays 1.
        ring.Transform.LocalScale = new Vector3(1 / m_maxAreaSize, 1, 1 / m_maxAreaSize);
        return ring;
    }

    private void PaintBarrier()
    {
        foreach (KyBattleFxTeamColorSetting setting in m_TeamColorSettingsBarrier) setting.SetTeamColor((EGroupId)Land.GroupId);
    }

    private void PaintForOwner()
    {
        m_lastGroupId = Land.GroupId;
        PaintBarrier();
        m_warning.Paint(m_lastGroupId);
        m_expansion.Paint(m_lastGroupId);
        m_full.Paint(m_lastGroupId);
        // A new owner gets a flash of its own when the land is full.
        m_isEmitAreaMaxEffect = false;
    }

    private void UpdateCapture()
    {
        bool isTaken = Land.IsCapturingLand;
        // Paints only when another group begins to capture. The group is set back to Free below
        // when nobody does, so a later capture by the same group paints again.
        if (isTaken && m_lastCaptureGroupId != Land.CapturingGroupId)
        {
            m_capture.Paint(Land.CapturingGroupId);
            m_captureStrong.Paint(Land.CapturingGroupId);
            m_captureSpeed.Paint(Land.CapturingGroupId);
        }
        m_lastCaptureGroupId = isTaken ? Land.CapturingGroupId : (int)EGroupId.Free;
        ShowCapture(isTaken);
        Blink(m_warning, isTaken || Land.IsAreaSizeChange || Land.IsAreaSizeSpreadLock);
    }

    private void ShowCapture(bool isShown)
    {
        // Fast and normal capture exclude each other, and isShown false hides all three effects.
        bool isFast = isShown && Land.IsFastCaptured();
        KyBattleHeroControl? own = KyBattleController.GetManualPlayer();
        m_capture.Show(isShown && !isFast);
        m_captureStrong.Show(isFast);
        // The speed effect is for the player at this screen, so it also needs the manually played
        // hero to stand in this land's capture area.
        m_captureSpeed.Show(isFast && own != null && Land.IsInCaptureArea(own) && KyBattlePlayerManager.IsBattlePlayerOwnerCapturing());
    }

    private void UpdateGrowth()
    {
        Blink(m_expansion, Land.IsIncraseArea && !Land.IsAreaSizeMax);
        // The flag stays as it is while the land is not growing, so stopping and starting again at
        // the limit gives no second flash. Growing below the limit clears it.
        if (!Land.IsIncraseArea) return;
        if (Land.IsAreaSizeMax && !m_isEmitAreaMaxEffect) FlashFull();
        m_isEmitAreaMaxEffect = Land.IsAreaSizeMax;
    }

    private void FlashFull()
    {
        m_full.Repeat(Land.AreaSize / m_maxAreaSize);
        m_full.Show(true);
        this.CallAfterTime(FullFlashSeconds, () => m_full.Show(false));
    }

    private void Blink(TintedEffect ring, bool isShown)
    {
        ring.Show(isShown);
        if (!isShown) return;
        // The remainder keeps the phase within one turn, so it does not lose precision in a long
        // battle. At 10 radians a second a blink takes about 0.63 seconds.
        m_elapsedTimeAlpha = (m_elapsedTimeAlpha + KyGameTimer.Game.deltaTime * m_areaWarningExpansionBlinkSpeedScale) % MathF.Tau;
        ring.Repeat(Land.AreaSize / m_maxAreaSize);
        // Brings the sine from -1..1 to an alpha of 0..1: phase 0 gives 0.5, a quarter turn gives
        // 1, three quarters give 0.
        ring.Paint(m_lastGroupId, (MathF.Sin(m_elapsedTimeAlpha) + 1) / 2);
    }
}
