/*
 * Spawns a hero's effects in the scene and hands its sounds and voices to the audio manager.
 * SetupInfo has to supply the owner before StartRoutineStep gets past its wait; for a main body
 * that routine then creates the card stocks and looks up the override component. PlaceEffect turns
 * a bone, an offset and an attach type into a spawned effect, and the helpers after it colour that
 * effect, override it or introduce it to the hero. Events inside the clips share one emitter
 * position, which SetEmitterPos moves.
 */
using System.Collections;

namespace Vandrix;

/// <summary>Plays the effects, sounds and voices of a hero or of a companion's model.</summary>
public sealed partial class KyBattleHeroEffect : Component
{
    [NotInTemplate] public bool voiceEnable = true;

    /// <summary>
    /// Filled by StartRoutineStep; until then a lookup finds nothing and SetEmitterPos falls back
    /// to the root.
    /// </summary>
    private readonly Dictionary<string, Transform> m_transDic = [];
    private Transform m_rootEmitter = null!, m_effectEmitterPos = null!;
    private EGroupId m_groupId;
    private KyBattleHeroControl? m_heroControlLink;
    private KyBattleTimelineEffectOverride? effectOverride;

    /// <summary>It belongs to a second body, which shows no waiting cards.</summary>
    private bool subHeroEffect;

    public bool VoiceEnable { get => voiceEnable; set => voiceEnable = value; }

    /// <summary>The owner, who is told before any effect is asked for.</summary>
    private KyBattleHeroControl Control => m_heroControlLink!;

    public void SetupInfo(KyBattleHeroControl aHeroControl, EGroupId aGroupId, bool isSubHero = false)
    {
        m_heroControlLink = aHeroControl;
        m_groupId = aGroupId;
        subHeroEffect = isSubHero;
    }

    /// <summary>Where the two kinds of events inside the clips play; an unknown bone means the root.</summary>
    public void SetEmitterPos(string aName) => m_effectEmitterPos = m_transDic.GetValueOrDefault(aName, m_rootEmitter);

    /// <summary>Always the same effect, whatever the name.</summary>
    public void PlayAnimationEventEffect(string aName) =>
        KyBattleFactory.CreateEffect(CardEffect, m_effectEmitterPos.Position, m_effectEmitterPos.Rotation, Vector3.One);

    public void PlayAnimationEventSE(string aName) => KyAudioManager.PlaySe3D(aName, m_effectEmitterPos.Position);

    /// <summary>
    /// The offset is added along the world's axes and is not turned by the base: a base at (1, 0,
    /// 0) with an offset of (0, 2, 0) sounds at (1, 2, 0) however the base is turned. The audio
    /// manager gets the base only for an attached sound.
    /// </summary>
    public void SendSE(Transform? aBase, string aName, float aPitch, Vector3 aOffset, bool aIsAttach)
    {
        if (aBase == null) aBase = m_rootEmitter;
        KyAudioManager.PlaySe3D(aName, aBase.Position + aOffset, aPitch: aPitch, aBase: aIsAttach ? aBase : null);
    }

    /// <param name="emitterId">the speaker's user id</param>
    public void SendVoice(string aName, Transform? aBase, bool aIsAttach, int emitterId, int groupId, int priorityLevel)
    {
        if (!voiceEnable) return;
        bool isOnePlay = IsOnePlayVoice(groupId);
        // The position passed is the hero's root even when a base is given; the base is only
        // handed on beside the attach flag.
        KyAudioManager.PlayVoice3D(aName, m_rootEmitter.Position, 0, 0, aBase, aIsAttach, emitterId, groupId, isOnePlay, priorityLevel);
    }

    /// <summary>Lines that can come thick and fast cut off their own forerunners.</summary>
    public bool IsOnePlayVoice(int groupId) => (MASTER_SOUND_ID)groupId
        is MASTER_SOUND_ID.VO_N_DAMAGE or MASTER_SOUND_ID.VO_L_DAMAGE or MASTER_SOUND_ID.VO_D_DAMAGE or MASTER_SOUND_ID.VO_KILL_ENEMY;

    public bool IsPlayVoice(int emitterId, int groupId) => KyAudioManager.IsPlayVoice(emitterId, groupId);
    public void StopVoice(int emitterId, int groupId) => KyAudioManager.StopVoice(emitterId, groupId);

    protected override void CreationStep() => m_rootEmitter = m_effectEmitterPos = Transform;

    protected override IEnumerator StartRoutineStep()
    {
        // Where two parts share a name, the first one found keeps it.
        foreach (Transform part in GetComponentsInChildren<Transform>()) m_transDic.TryAdd(part.Name, part);
        while (m_heroControlLink == null || !m_heroControlLink.Hero.IsReady()) yield return null;
        // A second body stops before the override component is looked up, and while that is null
        // ApplyOverride does nothing.
        if (subHeroEffect) yield break;
        yield return StartRoutine(CreateCardStocks());
        effectOverride = GetComponentInChildren<KyBattleTimelineEffectOverride>();
    }

    protected override void DestructionStep() => m_heroControlLink = null;

    /// <summary>An effect that is based on the camera is turned by the camera where others are turned by the hero.</summary>
    private SceneObject? PlaceEffect(
        Transform? aBase, string name, Vector3 offset, Vector3 offrot, Vector3 scale, float particleScale, bool isAttach,
        HeroAttachType type)
    {
        // The test reads the transform's own name, not the key it was looked up under. Without a
        // base, frame and anchor are both the root, so Position and LocalPosition give the same
        // result.
        Transform frame = aBase != null && aBase.Name == "Camera" ? aBase : m_rootEmitter;
        Transform anchor = aBase != null ? aBase : frame;
        Quaternion turn = Maths.Euler(offrot);
        switch (type)
        {
            // Only the frame counts here: the position of any other bone is ignored, and so is
            // isAttach.
            case HeroAttachType.None:
                return KyBattleFactory.CreateEffect(name, frame.Position + offset, frame.Rotation * turn, scale, particleScale);
            case HeroAttachType.All when isAttach:
                return KyBattleFactory.CreateEffect(name, offset, turn, scale, particleScale, anchor, aIsLocal: true);
            case HeroAttachType.All:
                return KyBattleFactory.CreateEffect(name, PlaceAt(anchor, anchor, offset), anchor.Rotation * turn, scale, particleScale);
            case HeroAttachType.Position or HeroAttachType.LocalPosition:
                // With the hero unturned, a bone at (0, 2, 0) turned by 180 degrees about Y and an
                // offset of (0, 0, 1), Position places the effect at (0, 2, 1) and LocalPosition
                // at (0, 2, -1). Both take their rotation from the frame.
                Transform turnsOffset = type == HeroAttachType.Position ? frame : anchor;
                Vector3 place = PlaceAt(anchor, turnsOffset, offset);
                SceneObject? effect =
                    KyBattleFactory.CreateEffect(name, place, frame.Rotation * turn, scale, particleScale, isAttach ? frame : null);
                // The effect was created under the frame, but its place depends on the anchor,
                // which can move against the frame; the follower gets the same anchor and offset
                // as the first placement.
                if (effect != null && isAttach) Follow(effect, anchor, turnsOffset, offset);
                return effect;
            default:
                return null;
        }
    }

    private static Vector3 PlaceAt(Transform anchor, Transform turnsOffset, Vector3 offset) =>
        anchor.Position + turnsOffset.TransformDirection(offset);

    private static void Follow(SceneObject effect, Transform anchor, Transform turnsOffset, Vector3 offset)
    {
        // A component that is already there is reused, so its values are written anew, Enabled
        // included.
        var follower = effect.GetOrAddComponent<KyAttachPosition>();
        follower.Enabled = true;
        follower.AttachTransform = anchor;
        follower.RotationTransform = turnsOffset;
        follower.OffsetPosition = offset;
        follower.IsAutoDisable = true;
    }

    /// <summary>
    /// Once the owner link is gone, the group from SetupInfo stands in for the hero's colour id.
    /// </summary>
    private void AdaptTeam(SceneObject effect) =>
        KyBattleUtility.AdaptTeamColor(effect, m_heroControlLink != null ? m_heroControlLink.Hero.GroupColorId : (int)m_groupId);

    private void AdaptColorFilter(SceneObject effect) =>
        KyBattleUtility.AdaptColorFilterOwner(effect, Control.UserId, (int)m_groupId, aDisableInReplay: false);

    private void ApplyOverride(SceneObject effect, int overrideId)
    {
        if (overrideId > 0 && effectOverride != null) effectOverride.Apply(overrideId, effect);
    }

    /// <summary>
    /// Needs the owner link, since each dependent component is given the hero's control.
    /// </summary>
    private void TellHero(SceneObject effect)
    {
        for (int i = 0; i < effect.ComponentCount; i++)
            if (effect.GetComponentAt(i) is IHeroDependEffect dependent) dependent.Initialize(Control);
    }
}
