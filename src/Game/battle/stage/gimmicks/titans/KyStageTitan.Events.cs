/*
 * Turns the events of the titan's animation clips into sounds, effects and stamps. onAwake
 * registers the titan with its KyBattleHeroAnimation as the receiver, and onStart sets the
 * emitters that most handlers take their place from. Sounds and effects start at once, but a stamp
 * is only queued by SendSkill and dealt by Stamp in onUpdate. Handlers with an empty body ignore
 * their event.
 */
namespace Vandrix;

// What happens in its clips.
public sealed partial class KyStageTitan : KvBattleHeroAnimationEventReceiver, KvBattleHeroCustomEventReceiver
{
    public string m_footSeFileName = "";

    /// <summary>By how much chance changes the pitch of its steps, up and down.</summary>
    public float m_footSePitchRange;

    /// <summary>Of its sounds, in metres; below 0 the usual ones.</summary>
    public float m_minSeDistance = -1, m_maxSeDistance = -1;

    /// <summary>
    /// Both are the titan's own transform from onStart on, and handlers use them without a null
    /// check. SetEmitterPos then moves m_effectEmitterPos to a bone.
    /// </summary>
    private Transform m_rootEmitter = null!, m_effectEmitterPos = null!;

    public bool VoiceEnable { get; set; } = true;

    public void SendAttack(float aAtkRate, int aAttr, string? aAnim) { }
    /// <summary>
    /// Here aIndex is a HitTrigArea: 0 strikes below all four limbs, 3 below the right hand alone,
    /// and an undefined number hits nobody. A rate of 0.5 asks for 500 of the default stamp power
    /// of 1000.
    /// </summary>
    public void SendSkill(int aIndex, float aAtkRate, int aAttr) => m_atkRateList.Add(new AttackRate(aIndex, aAtkRate, aAttr));
    public void SendSpecialSkill(int aIndex, float aAtkRate, int aAttr) { }
    public void SendTrg(HeroTrgEvent aTrig) { }
    public void SendCustom(string aCommand, string[] aStringParams, int[] aIntParams, float[] aFloatParams) { }

    public void SendSkillEffect(Transform? aBase, string aName, ref Vector3 aOffset, ref Vector3 aOffrot, ref Vector3 aOffscale,
        float aParticleScale, bool aIsAttach, HeroAttachType aAttachType, uint aFlag, int overrideId)
    { }

    public void SendSE(string aName) => PlaySe(aName, m_effectEmitterPos.Position, 0, null);

    /// <summary>
    /// The offset is added along the world's axes, whichever way the base is turned. Only an
    /// attached sound is given a transform to follow.
    /// </summary>
    public void SendSE(Transform? aBase, string aName, float aPitch, int aGroupId, ref Vector3 aOffset, bool aIsAttach, uint aFlag)
    {
        Transform place = aBase == null ? m_rootEmitter : aBase;
        PlaySe(aName, place.Position + aOffset, aPitch, aIsAttach ? place : null);
    }

    public void SendFootStepSE(Transform? aBase, ref Vector3 aOffset) =>
        PlaySe(m_footSeFileName, (aBase == null ? m_rootEmitter : aBase).Position + aOffset,
            Randoms.Range(-m_footSePitchRange, m_footSePitchRange), null);

    public void SendVoice(string aName, int aGroupId, uint aFlag, Transform? aBase, bool aIsAttach)
    {
        // VoiceEnable mutes voices alone; PlaySe does not look at it.
        if (!KyBattleController.IsGameEnded && VoiceEnable)
            KyAudioManager.PlayVoice3D(aName, m_rootEmitter.Position, aBase: aBase, isAttach: aIsAttach, groupId: aGroupId);
    }

    public void SetEmitterPos(string aName)
    {
        // An unknown bone name, or a missing animation component, leads back to the root. The
        // choice holds for later events until the next call.
        Transform? bone = m_heroAnim == null ? null : m_heroAnim.FindTransform(aName);
        m_effectEmitterPos = bone == null ? m_rootEmitter : bone;
    }

    /// <summary>Whatever the name, it is the flash of a hero's skill.</summary>
    public void SendEffect(string aName) =>
        KyBattleFactory.CreateEffect("fx_hero_skill00", m_effectEmitterPos.Position, m_effectEmitterPos.Rotation, Vector3.One);

    /// <summary>
    /// Two transforms share the work: place is where the effect sits, frame mostly lends the axes
    /// and the rotation. With HeroAttachType.Position on a hand, the effect starts at the hand, but
    /// its offset and facing are those of the titan's root, so a twisted wrist does not tilt it. A
    /// base named "Camera" serves as both.
    /// </summary>
    public void SendEffect(Transform? aBase, string aName, ref Vector3 aOffset, ref Vector3 aOffrot, ref Vector3 aOffscale,
        float aParticleScale, bool aIsAttach, HeroAttachType aAttachType, uint aFlag, int overrideId, string registTransform)
    {
        Transform frame = aBase != null && aBase.Name == "Camera" ? aBase : m_rootEmitter, place = aBase == null ? frame : aBase;
        Quaternion turn = Maths.Euler(aOffrot);
        if (aAttachType == HeroAttachType.All && aIsAttach)
        {
            // As a child of place, the effect takes offset and turn in local terms, so they are
            // passed on unconverted and no follower is needed.
            KyBattleFactory.CreateEffect(aName, aOffset, turn, aOffscale, aParticleScale, place, aIsLocal: true);
            return;
        }
        (Vector3 at, Quaternion facing) = aAttachType switch
        {
            HeroAttachType.None => (frame.Position + aOffset, frame.Rotation),
            HeroAttachType.All => (place.Position + place.TransformDirection(aOffset), place.Rotation),
            HeroAttachType.Position => (place.Position + frame.TransformDirection(aOffset), frame.Rotation),
            _ => (place.Position + place.TransformDirection(aOffset), frame.Rotation),
        };
        // The "or" belongs to the pattern, so aIsAttach is required for both types. None never
        // follows, even when attached.
        bool follows = aIsAttach && aAttachType is HeroAttachType.Position or HeroAttachType.LocalPosition;
        SceneObject? effect = KyBattleFactory.CreateEffect(aName, at, facing * turn, aOffscale, aParticleScale, follows ? frame : null);
        if (!follows || effect == null) return;
        // The effect hangs under frame, not under the bone, so this component has to carry it
        // along with place. Position turns with frame, LocalPosition with the bone itself.
        var follower = effect.GetOrAddComponent<KyAttachPosition>();
        follower.AttachTransform = place;
        follower.RotationTransform = aAttachType == HeroAttachType.Position ? frame : place;
        follower.OffsetPosition = aOffset;
        follower.IsAutoDisable = true;
        follower.Enabled = true;
    }

    private void PlaySe(string name, Vector3 place, float pitch, Transform? followed)
    {
        // Keeps new sounds from starting after the game; those already playing are not stopped
        // here.
        if (!KyBattleController.IsGameEnded)
            KyAudioManager.PlaySe3D(name, place, aPitch: pitch, aBase: followed, minDistance: m_minSeDistance,
                maxDistance: m_maxSeDistance);
    }
}
