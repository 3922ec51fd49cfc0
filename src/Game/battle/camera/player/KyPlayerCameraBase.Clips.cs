using static Vandrix.KyGameUtility;

namespace Vandrix;

// While a clip moves the rig, and after it.
public abstract partial class KyPlayerCameraBase
{
    private static readonly Vector3 s_halfTurn = new(0, 180, 0);

    /// <summary>What clips move, and what lies below it to turn a clip's camera round.</summary>
    [TemplateField(Required = true)] public Transform m_AnimTrans = null!, m_Axis = null!;
    [TemplateField(Required = true)] public MayaCameraConverter m_mayaCameraConverter = null!;
    public float m_AnimationClippingPlaneNear = 0.1f, m_AnimationClippingPlaneFar = 1500;

    /// <summary>It holds the last pose of a clip that is over.</summary>
    protected bool m_isAnimationLastPos;
    private bool m_hasClip, m_isMayaCameraAnimation;
    private KyBattleHeroControl? m_targetHeroControl;
    private ClipState? m_playingAnimationState;
    private bool m_isUpdateTimeScale;
    private float m_lastTimeScale = 1;

    public Transform AnimationTransform => m_AnimTrans;

    /// <summary>A clip runs, or has left the camera in its last pose.</summary>
    public bool IsOnClip => m_mode == Mode.Animation && (m_hasClip || m_isAnimationLastPos);
    protected virtual float ShareOfClipView => 1;

    /// <summary>A clip that carries its own lens has the camera.</summary>
    public bool IsMayaCameraAnimation() => m_mode == Mode.Animation && (m_isMayaCameraAnimation || m_mayaCameraConverter.IsConverted());

    public void PlayCameraAnimation(KyBattleHeroControl? aTargetHeroControl, ClipPlayer? aPlayingAnimation, string? aClipName)
    {
        m_isAnimationLastPos = false;
        m_hasClip = true;
        SetAnimationTimeScale(aTargetHeroControl, aPlayingAnimation, aClipName);
    }

    /// <summary>The clip keeps step with the hero from now on; with nobody when something is missing.</summary>
    public void SetAnimationTimeScale(KyBattleHeroControl? aTargetHeroControl, ClipPlayer? aPlayingAnimation, string? aClipName)
    {
        bool isKnown = aTargetHeroControl != null && aPlayingAnimation != null && !string.IsNullOrEmpty(aClipName);
        m_playingAnimationState = isKnown ? aPlayingAnimation![aClipName!] : null;
        m_isUpdateTimeScale = m_playingAnimationState is not null;
        m_targetHeroControl = m_isUpdateTimeScale ? aTargetHeroControl : null;
        m_lastTimeScale = 1;
        KeepStep();
    }

    public void ExitCameraAnimation()
    {
        m_Axis.LocalRotation = Quaternion.Identity;
        m_mayaCameraConverter.Reset();
        m_isMayaCameraAnimation = false;
        m_hasClip = false;
        SetAnimationTimeScale(null, null, null);
    }

    /// <summary>The pivot takes over the last pose of a clip.</summary>
    public void SetAnimationLastPos(Transform aTrans)
    {
        SetAnimationLastPos(aTrans.Position, aTrans.Rotation);
        m_TargetRotation = m_preTargetRotation;
        m_rollSpeed = 0;
    }

    public void SetAnimationLastPos(Vector3 aPos, Quaternion aRot)
    {
        m_Pivot.Position = aPos;
        m_Pivot.Rotation = aRot;
        if (m_isMayaCameraAnimation || m_mayaCameraConverter.IsConverted()) m_Pivot.Rotate(s_halfTurn);
        m_CurrentRotation = Maths.LookRotation(m_Pivot.LocalPosition);
        m_isAnimationLastPos = true;
    }

    public void RevertPreCameraParam() => SetCameraParam(m_preCameraParam);

    private void FollowClip(KyMasterDataHeroCameraRecord record, float dt)
    {
        SetClipPlanes(m_AnimationClippingPlaneNear, m_AnimationClippingPlaneFar);
        if (m_isAnimationLastPos) return;
        m_offsetRotation = CalcInterpolation(m_offsetRotation, Quaternion.Identity, record.pos_comp, dt);
        m_Pivot.LocalPosition = CalcInterpolation(m_Pivot.LocalPosition, Vector3.Zero, record.pos_comp, dt, 0);
        m_Pivot.Rotation = CalcInterpolation(m_Pivot.Rotation, m_TargetRotation, record.look_comp, dt);
        TakeLensOfClip();
        KeepStep();
    }

    private void TakeLensOfClip()
    {
        MayaCameraConverter lens = m_mayaCameraConverter;
        if (lens.IsConverted())
        {
            m_Axis.LocalEulerAngles = s_halfTurn;
            m_isMayaCameraAnimation = true;
            lens.UpdateParam();
            lens.Transform.LocalScale = Vector3.One;
        }
        if (!m_isMayaCameraAnimation) return;
        m_Camera.FieldOfView = lens.Fov * ShareOfClipView;
        if (lens.IsEnableNearFarClip) SetClipPlanes(lens.NearClip, lens.FarClip);
    }

    private void KeepStep()
    {
        if (!m_isUpdateTimeScale || m_targetHeroControl == null) return;

        // Clips go by the engine's time, as animators do.
        float speed = m_targetHeroControl.Hero.animSpeed;
        if (speed != m_lastTimeScale) m_playingAnimationState!.Speed = m_lastTimeScale = speed;
    }
}
