using System.Collections;

namespace Vandrix;

/// <summary>The camera of the battle's view: the player turns it, and it dwells on a finishing blow.</summary>
public partial class KyPlayerCamera : KyPlayerCameraBase, IDraggedCamera
{
    private const int UsualTurnSpeed = 5;

    private bool m_isInFinishCamera;

    /// <summary>What the player's setting makes of a drag.</summary>
    private static float TurnFactor
    {
        get
        {
            int steps = KyConfigParam.TurnAroundSpeed - UsualTurnSpeed;
            return Math.Clamp(1 + steps * (steps >= 0 ? 0.1f : 0.125f), 0.5f, 1.5f);
        }
    }

    protected override void StartStep() => RememberRestingBloom();

    /// <summary>The hero may have fallen while another camera had the picture.</summary>
    protected override void EnablingStep()
    {
        base.EnablingStep();
        if (IsPlayDead) StartRoutine(StatePlayDeadColor());
    }

    /// <summary>Its routines end here, so what they would have put back is put back now.</summary>
    protected override void DisablingStep()
    {
        base.DisablingStep();
        ForceEndFinishCamera();
        EndFlash();
    }

    /// <summary>During the finish camera a record waits, unless it is a clip's.</summary>
    public override void SetCameraParam(KyMasterDataHeroCameraRecord? aRecord)
    {
        if (m_isInFinishCamera && aRecord is not null)
        {
            if (ConvertCameraResetToMode(aRecord.reset) != Mode.Animation)
            {
                m_normalCameraParam = aRecord;
                return;
            }
            ForceEndFinishCamera();
        }
        base.SetCameraParam(aRecord);
    }

    /// <param name="aTime">seconds after which the usual record comes back</param>
    public void SetFinishCameraParam(KyMasterDataHeroCameraRecord? aRecord, float aTime)
    {
        if (aRecord is null || !IsActiveAndEnabled) return;
        if (!m_isInFinishCamera) m_normalCameraParam = m_cameraParam;
        m_isInFinishCamera = false;
        KyBattleController.SetPlayerCameraParamFromCamera(aRecord);
        m_isInFinishCamera = true;
        StopRoutine(nameof(StateFinishCamera));
        StartRoutine(StateFinishCamera(aTime));
    }

    public void EndFinishCamera(bool isCancel)
    {
        if (!m_isInFinishCamera) return;
        m_isInFinishCamera = false;
        if (!isCancel) KyBattleController.SetPlayerCameraParamFromCamera(m_normalCameraParam);
        m_normalCameraParam = null;
    }

    public void ForceEndFinishCamera() => EndFinishCamera(isCancel: true);

    public void OnBeginDrag(PointerEvent e) => m_isDragging = true;
    public void OnEndDrag(PointerEvent e) => m_isDragging = false;
    public virtual void OnDragging(PointerEvent e) => Drag(e.Delta.X);
    public void OnInputFlipDown() => m_trgFlipDown = true;

    /// <summary>As a finger that has moved so many pixels to the right.</summary>
    public void Drag(float pixels)
    {
        if (!CanDrag() && m_mode != Mode.Follow) return;
        m_rollSpeed += (KyConfigParam.IsCameraReverseLR ? 1 : -1) * pixels * m_RollAccel * TurnFactor;
        if (m_mode == Mode.Follow) m_mode = Mode.Normal;
    }

    private IEnumerator StateFinishCamera(float seconds)
    {
        yield return new WaitSeconds(seconds);
        EndFinishCamera(isCancel: false);
    }
}
