/*
 * Links a companion's model to its owner and passes the events of the model's clips on to sounds
 * and effects. A subclass first joins its owner and then calls CreateAnimatedModel, which fills
 * the animator and effect fields and registers this object as receiver of the clip events. From
 * then on the events arrive at the Send methods: those with a flag first ask whether the event is
 * meant for this player, and the skill, custom and voice events do nothing unless a subclass
 * overrides them.
 */
namespace Vandrix;

/// <summary>A companion whose model has an animator, and clips with sounds and effects of their own.</summary>
public abstract class AnimatedCompanion : Companion, KvBattleHeroAnimationEventReceiver, KvBattleHeroCustomEventReceiver
{
    protected Animator m_animator = null!;
    protected KyBattleHeroEffect m_heroEffect = null!;

    /// <summary>
    /// Needs the model to exist, since the animator is set only in CreateAnimatedModel.
    /// </summary>
    public virtual void SetAnimationUpdateAlways(bool isAlways) => m_animator.AlwaysAnimate = isAlways;

    public virtual void SendSkill(int aIndex, float aAtkRate, int aAttr) { }
    public virtual void SendCustom(string aCommand, string[] aStringParams, int[] aIntParams, float[] aFloatParams) { }
    public virtual void SendVoice(string aName, int aGroupId, uint aFlag, Transform? aBase, bool aIsAttach) { }

    public void SendSE(string aName) => m_heroEffect.PlayAnimationEventSE(aName);
    public void SendEffect(string aName) => m_heroEffect.PlayAnimationEventEffect(aName);
    public void SetEmitterPos(string aName) => m_heroEffect.SetEmitterPos(aName);

    /// <param name="aName">empty for one out of the owner's group of sounds</param>
    public void SendSE(Transform? aBase, string aName, float aPitch, int aGroupId, ref Vector3 aOffset, bool aIsAttach, uint aFlag)
    {
        if (!Owner.IsMeantForThisPlayer(aFlag)) return;
        // A nameless event draws its file and pitch from the sound table by hero and group, and
        // the pitch that came with the event is dropped. Without a positive group or a matching
        // record it stays silent.
        if (aName.Length == 0)
        {
            if (aGroupId <= 0 || KyMasterDataSoundSe.GetRecord(Owner.HeroId, aGroupId, 0) is not { } sound) return;
            aName = sound.file;
            aPitch = sound.data00;
        }
        // The pitch is a spread to either side, not a fixed shift: 0.1 asks for a value between
        // -0.1 and 0.1.
        m_heroEffect.SendSE(aBase, aName, Randoms.Range(-aPitch, aPitch), aOffset, aIsAttach);
    }

    public void SendEffect(Transform? aBase, string aName, ref Vector3 aOffset, ref Vector3 aOffrot, ref Vector3 aOffscale,
        float aParticleScale, bool aIsAttach, HeroAttachType aAttachType, uint aFlag, int overrideId, string registTransform)
    {
        if (!Owner.IsMeantForThisPlayer(aFlag)) return;
        m_heroEffect.SendEffect(
            aBase, aName, aOffset, aOffrot, aOffscale, aParticleScale, aIsAttach, aAttachType, overrideId, registTransform);
    }

    // Only heroes have these.
    public void SendAttack(float aAtkRate, int aAttr, string? aAnim) { }
    public void SendSpecialSkill(int aIndex, float aAtkRate, int aAttr) { }
    public void SendTrg(HeroTrgEvent aTrig) { }
    public void SendFootStepSE(Transform? aBase, ref Vector3 aOffset) { }

    public void SendSkillEffect(Transform? aBase, string aName, ref Vector3 aOffset, ref Vector3 aOffrot, ref Vector3 aOffscale,
        float aParticleScale, bool aIsAttach, HeroAttachType aAttachType, uint aFlag, int overrideId)
    {
    }

    /// <summary>
    /// JoinOwner must have run before this, because the team, user and costume are all read from
    /// Owner.
    /// </summary>
    protected SceneObject CreateAnimatedModel(SceneObject template, Transform parent)
    {
        SceneObject model = CreateModel(template, parent);
        m_animator = model.GetComponent<Animator>()!;
        // The holder is optional, unlike the effect and animation parts below, without which this
        // method throws.
        if (model.TryGetComponentInChildren(out KyHeroAnimatorHolder? holder))
        {
            holder.GroupId = GroupId;
            holder.GroupColorId = GroupColorId;
        }
        m_heroEffect = model.GetComponentInChildren<KyBattleHeroEffect>()!;
        m_heroEffect.SetupInfo(Owner, (EGroupId)GroupId, isSubHero: true);
        var timeline = model.GetComponent<KyBattleHeroAnimation>()!;
        // Sounds and effects need m_heroEffect, so it is set up before the clips get their
        // receivers.
        timeline.SetEventReciver(this);
        timeline.SetCustomReceiver(this);
        foreach (KyBattleFxUniqueHeroEffect lasting in model.GetComponentsInChildren<KyBattleFxUniqueHeroEffect>())
            lasting.OwnerUserId = Owner.UserId;
        foreach (IHeroComponent part in model.GetComponentsInChildren<IHeroComponent>()) part.Initialize(Owner.HeroId, Owner.CostumeNo);
        return model;
    }
}
