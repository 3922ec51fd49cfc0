/*
 * Receives the animation events of a land's key and turns them into sounds and effects at the
 * land. _onAwake sets the default emitter, and _onStart registers this object with the animation
 * below it and finds the land and the flag. Both forms of SendEffect look for the name of the key
 * break first and pass it to BeginKeyBreak; other names go to KyBattleFactory. The longer form
 * also chooses by attach type which transform places, turns and carries the effect.
 */
namespace Vandrix;

/// <summary>
/// Carries out what happens in the clips of a land's key: sounds, effects, and the key's breaking when the land is taken.
/// </summary>
public partial class KyStageLandEventReceiver : YbComponent, KvBattleHeroAnimationEventReceiver, KvBattleHeroCustomEventReceiver
{
    private const string KeyBreak = "fx_key_break";

    private KyBattleHeroAnimation? m_battleHeroAnimationLink;
    private KyStageLand? m_stageLandLink;
    private Transform m_rootEmitter = null!;

    // A key neither fights nor walks.
    public virtual void SendAttack(float aAtkRate, int aAttr, string? aAnim) { }
    public virtual void SendSkill(int aIndex, float aAtkRate, int aAttr) { }
    public virtual void SendSpecialSkill(int aIndex, float aAtkRate, int aAttr) { }
    public virtual void SendTrg(HeroTrgEvent aTrig) { }
    public virtual void SendFootStepSE(Transform? aBase, ref Vector3 aOffset) { }
    public virtual void SendCustom(string aCommand, string[] aStringParams, int[] aIntParams, float[] aFloatParams) { }

    public virtual void SendSkillEffect(Transform? aBase, string aName, ref Vector3 aOffset, ref Vector3 aOffrot, ref Vector3 aOffscale,
        float aParticleScale, bool aIsAttach, HeroAttachType aAttachType, uint aFlag, int overrideId)
    { }

    public virtual void SendSE(string aName) => Log.Info(aName);
    public virtual void SetEmitterPos(string aName) => Log.Info(aName);

    /// <summary>
    /// Only the name is used: base, pitch and offset are ignored, and the sound comes from this
    /// object's position.
    /// </summary>
    public virtual void SendSE(Transform? aBase, string aName, float aPitch, int aGroupId, ref Vector3 aOffset, bool aIsAttach, uint aFlag) =>
        KyAudioManager.PlaySe3D(aName, Transform.Position);

    public virtual void SendVoice(string aName, int aGroupId, uint aFlag, Transform? aBase, bool aIsAttach) =>
        KyAudioManager.PlayVoice3D(aName, Transform.Position);

    public virtual void SendEffect(string aName)
    {
        if (aName == KeyBreak) BeginKeyBreak();
        else KyBattleFactory.CreateEffect(aName, Transform.Position, Transform.Rotation, Vector3.One);
    }

    public virtual void SendEffect(Transform? aBase, string aName, ref Vector3 aOffset, ref Vector3 aOffrot, ref Vector3 aOffscale,
        float aParticleScale, bool aIsAttach, HeroAttachType aAttachType, uint aFlag, int overrideId, string registTransform)
    {
        // An event without a base falls back to this object's own transform.
        Transform bone = aBase == null ? m_rootEmitter : aBase;
        Quaternion turn = Maths.Euler(aOffrot);
        if (aName == KeyBreak) BeginKeyBreak();
        else if (aAttachType == HeroAttachType.All && aIsAttach)
            KyBattleFactory.CreateEffect(aName, aOffset, turn, aOffscale, aParticleScale, bone, aIsLocal: true);
        else
        {
            // The frame gives the rotation. Apart from type All, only a bone named "Camera" is its
            // own frame; other bones use the root emitter, so their turning does not reach the
            // effect.
            Transform frame = aAttachType == HeroAttachType.All || bone.Name == "Camera" ? bone : m_rootEmitter;
            if (aAttachType is HeroAttachType.None or HeroAttachType.All)
                KyBattleFactory.CreateEffect(aName, frame.Position + aOffset, frame.Rotation * turn, aOffscale, aParticleScale);
            else if (aAttachType is HeroAttachType.Position or HeroAttachType.LocalPosition)
            {
                // Position turns the offset with the frame, LocalPosition with the bone. With an
                // offset of (1, 0, 0) and that transform turned by 180 degrees about Y, the effect
                // stands at the bone's x - 1; for None it would stand at the frame's x + 1.
                bool isByFrame = aAttachType == HeroAttachType.Position;
                Transform turning = isByFrame ? frame : bone;
                SceneObject? effect = KyBattleFactory.CreateEffect(aName, bone.Position + turning.TransformDirection(aOffset),
                    frame.Rotation * turn, aOffscale, aParticleScale, aIsAttach ? frame : null, selfManage: aIsAttach && isByFrame);
                // The effect's parent is the frame and not the bone, so a follower has to keep it
                // at the bone's position.
                if (aIsAttach && effect != null) Attach(effect, bone, turning, aOffset);
            }
        }
    }

    protected override void _onAwake() => m_rootEmitter = Transform;
    /// <summary>
    /// Dropping the land makes the null checks in the key break skip painting and the animator.
    /// </summary>
    protected override void _onDestroy() => m_stageLandLink = null;

    protected override void _onStart()
    {
        m_battleHeroAnimationLink = GetComponentInChildren<KyBattleHeroAnimation>();
        if (m_battleHeroAnimationLink != null)
        {
            m_battleHeroAnimationLink.SetEventReciver(this);
            m_battleHeroAnimationLink.SetCustomReceiver(this);
        }
        m_stageLandLink = GetComponentInChildren<KyStageLand>();
        m_goFlag = YbUtility.GetSceneObjectByName(SceneObject, "flag");
    }

    private static void Attach(SceneObject effect, Transform bone, Transform turning, Vector3 offset)
    {
        // A follower that the effect already has is used again and gets all its values anew.
        var follower = effect.GetOrAddComponent<KyAttachPosition>();
        follower.AttachTransform = bone;
        follower.RotationTransform = turning;
        follower.OffsetPosition = offset;
        follower.IsAutoDisable = true;
        follower.Enabled = true;
    }
}
