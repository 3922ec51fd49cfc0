/*
 * Receives the events of a companion's clips and passes sounds, voices and effects on to
 * EffectPlayer under the owner's identity. A subclass supplies the owner, the effect player and,
 * if the figure has a face, what moves its lips. Events that carry flags are first tested against
 * the player at this machine, and a missing name is then looked up by group before anything plays.
 * Two static helpers serve the set-up of a figure: CopyModel makes it, and AddAura colours it for
 * its team.
 */
namespace Vandrix;

/// <summary>Leads a figure that belongs to a hero, and plays the sounds and effects of the figure's clips in that hero's name.</summary>
public abstract class CompanionControl : Component, KvBattleHeroAnimationEventReceiver
{
    protected abstract KyBattleHeroControl Owner { get; }
    protected abstract KyBattleHeroEffect EffectPlayer { get; }
    /// <summary>What moves its lips with a voice.</summary>
    protected virtual KyHeroFaceTextureController? Face => null;

    /// <summary>Gives a figure its hero's team cloth and outline.</summary>
    public static KyBattleFxHeroExecSkillAura AddAura(SceneObject figure, KyBattleHeroControl owner)
    {
        KyBattleUtility.AdaptTeamColor(figure, owner.Hero.GroupColorId);
        // Adds a new component at each call, so call this once for a figure.
        var aura = figure.AddComponent<KyBattleFxHeroExecSkillAura>();
        KyBattleFxSetupper colors = KyBattleFxSetupper.Instance;
        bool isBlue = owner.BattlePlayer.m_groupId == (int)EGroupId.Blue;
        aura.SetParam(owner.UserId, colors.HeroExecSkillParam, colors.HeroExecSkillParamLow, colors.HeroExecSkillParamNonHdr, isBlue);
        return aura;
    }

    /// <summary>A copy of a model's template, standing at its parent.</summary>
    public static SceneObject CopyModel(SceneObject template, Transform parent)
    {
        SceneObject model = Copy(template);
        // The copy bears exactly the template's name, so a search by name treats both alike.
        model.Name = template.Name;
        // Without keeping the world placement, the template's local offset now counts from the
        // parent.
        model.Transform.SetParent(parent, keepWorldPlacement: false);
        return model;
    }

    /// <summary>
    /// Attack, skill, trigger and footstep events of a clip do nothing unless a subclass overrides
    /// them, so a figure's clip strikes no one by itself.
    /// </summary>
    public virtual void SendAttack(float aAtkRate, int aAttr, string? aAnim) { }
    public virtual void SendSkill(int aIndex, float aAtkRate, int aAttr) { }
    public virtual void SendSpecialSkill(int aIndex, float aAtkRate, int aAttr) { }
    public virtual void SendTrg(HeroTrgEvent aTrig) { }
    public virtual void SendFootStepSE(Transform? aBase, ref Vector3 aOffset) { }

    public virtual void SendSkillEffect(Transform? aBase, string aName, ref Vector3 aOffset, ref Vector3 aOffrot, ref Vector3 aOffscale,
        float aParticleScale, bool aIsAttach, HeroAttachType aAttachType, uint aFlag, int overrideId)
    {
    }

    /// <summary>
    /// The events with only a name carry no flags, so they play for every viewer.
    /// </summary>
    public virtual void SendSE(string aName) => EffectPlayer.PlayAnimationEventSE(aName);
    public virtual void SendEffect(string aName) => EffectPlayer.PlayAnimationEventEffect(aName);
    public virtual void SetEmitterPos(string aName) => EffectPlayer.SetEmitterPos(aName);

    /// <param name="aName">empty for one out of the hero's group of sounds</param>
    public virtual void SendSE(Transform? aBase, string aName, float aPitch, int aGroupId, ref Vector3 aOffset, bool aIsAttach, uint aFlag)
    {
        if (!Owner.IsMeantForThisPlayer(aFlag)) return;
        if (aName.Length == 0 && aGroupId != 0)
        {
            // Without a record for this hero and group the sound is left out. A record found
            // replaces the clip's pitch as well as its name.
            if (KyMasterDataSoundSe.GetRecord(Owner.HeroId, aGroupId, 0) is not { } sound) return;
            aName = sound.file;
            aPitch = sound.data00;
        }
        // The pitch is the width of a random range around zero: 0.1 gives a shift between -0.1 and
        // 0.1, and 0 gives none.
        EffectPlayer.SendSE(aBase, aName, Randoms.Range(-aPitch, aPitch), aOffset, aIsAttach);
    }

    public virtual void SendVoice(string aName, int aGroupId, uint aFlag, Transform? aBase, bool aIsAttach)
    {
        if (!Owner.IsMeantForThisPlayer(aFlag)) return;
        bool isOutsideMatch = KyBattleController.IsGameResultCutting || !KyBattleController.IsGameRunning;
        // The respawn voice is held back before the match runs and during the result scene. Other
        // groups still speak then.
        if (aGroupId == (int)MASTER_SOUND_ID.VO_RESPOWN && isOutsideMatch) return;

        if (aName.Length == 0 && aGroupId != 0)
        {
            // The name has to be settled before the lips move, since lip sync and voice must use
            // the same file.
            if (KyBattleUtility.GetVoiceRecordRandom(Owner.BattlePlayer, aGroupId) is not { } voice) return;
            aName = voice.file;
        }
        // A figure without a face still speaks.
        if (Face != null) Face.PlayLipSync(aName, Owner.HeroId, 0, 0);
        EffectPlayer.SendVoice(aName, aBase, aIsAttach, Owner.UserId, aGroupId, 0);
    }

    public virtual void SendEffect(Transform? aBase, string aName, ref Vector3 aOffset, ref Vector3 aOffrot, ref Vector3 aOffscale,
        float aParticleScale, bool aIsAttach, HeroAttachType aAttachType, uint aFlag, int overrideId, string registTransform)
    {
        if (!Owner.IsMeantForThisPlayer(aFlag)) return;
        EffectPlayer.SendEffect(
            aBase, aName, aOffset, aOffrot, aOffscale, aParticleScale, aIsAttach, aAttachType, overrideId, registTransform);
    }
}
