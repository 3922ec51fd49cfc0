/*
 * Answers the animation events of the figure's clips and tells the state of its animator. Sounds
 * and effects are passed to m_HeroEffect at once, the fuller ones only if the owner's flag test
 * lets them through. Special skills are merely queued in m_trigSpecialSkills, for onUpdate to
 * strike with. The fuller sound and effect methods need SetUp to have run, since they ask m_owner.
 */
namespace Vandrix;

// The figure's animator, and what the events of its clips do. It neither attacks, plays cards, speaks nor treads audibly.
public sealed partial class KyBattleSkillLayerStand : KvBattleHeroAnimationEventReceiver, IAnimatorHolder
{
    /// <summary>
    /// AfterFrameStep compares this with the last hash to notice a change of state.
    /// </summary>
    public int GetStateHash() => standAnimator.GetShownState().ShortNameHash;
    public int GetStateTagHash() => standAnimator.GetShownState().TagHash;
    public bool IsDamaging() => false;
    public string? GetCurrentClipName() => standAnimator.GetMostWeightedClipName();
    public bool GetAnimatorEnabled() => standAnimator.Enabled;

    /// <summary>
    /// Queued, so that events fired before the next onUpdate go into one strike.
    /// </summary>
    public void SendSpecialSkill(int aIndex, float aAtkRate, int aAttr) =>
        m_trigSpecialSkills.Add(new HeroSkillTrig(aIndex, aAtkRate, aAttr));
    public void SendSE(string aName) => m_HeroEffect.PlayAnimationEventSE(aName);
    public void SendEffect(string aName) => m_HeroEffect.PlayAnimationEventEffect(aName);
    public void SetEmitterPos(string aName) => m_HeroEffect.SetEmitterPos(aName);

    /// <param name="aName">empty for one out of the owner's group of sounds</param>
    public void SendSE(Transform? aBase, string aName, float aPitch, int aGroupId, ref Vector3 aOffset, bool aIsAttach, uint aFlag)
    {
        if (!m_owner.IsMeantForThisPlayer(aFlag)) return;
        if (aName.Length == 0)
        {
            // The record replaces both name and pitch; without a record nothing sounds.
            if (KyMasterDataSoundSe.GetRecord(m_owner.HeroId, aGroupId, 0) is not { } sound) return;
            (aName, aPitch) = (sound.file, sound.data00);
        }
        // The pitch is the width of a random spread: 0.1 gives a value between -0.1 and 0.1.
        m_HeroEffect.SendSE(aBase, aName, Randoms.Range(-aPitch, aPitch), aOffset, aIsAttach);
    }

    public void SendEffect(Transform? aBase, string aName, ref Vector3 aOffset, ref Vector3 aOffrot, ref Vector3 aOffscale,
        float aParticleScale, bool aIsAttach, HeroAttachType aAttachType, uint aFlag, int overrideId, string registTransform)
    {
        if (!m_owner.IsMeantForThisPlayer(aFlag)) return;
        // A copy, since aOffrot is passed by reference and the caller's value must stay as it is.
        Vector3 turn = aOffrot;
        if (TimelineEvent.IsEventFlag(aFlag, EventFlag.MoveDirRot) && m_rigidbody.Velocity != Vector3.Zero)
            turn.X = Maths.LookRotation(m_rigidbody.Velocity.Normalized()).ToEuler().X;
        m_HeroEffect.SendEffect(
            aBase, aName, aOffset, turn, aOffscale, aParticleScale, aIsAttach, aAttachType, overrideId, registTransform);
    }

    /// <summary>
    /// The receiver demands these, so they exist and do nothing; such events in a clip pass without
    /// effect.
    /// </summary>
    public void SendAttack(float aAtkRate, int aAttr, string? aAnim) { }
    public void SendSkill(int aIndex, float aAtkRate, int aAttr) { }
    public void SendTrg(HeroTrgEvent aTrig) { }
    public void SendVoice(string aName, int aGroupId, uint aFlag, Transform? aBase, bool aIsAttach) { }
    public void SendFootStepSE(Transform? aBase, ref Vector3 aOffset) { }

    public void SendSkillEffect(Transform? aBase, string aName, ref Vector3 aOffset, ref Vector3 aOffrot, ref Vector3 aOffscale,
        float aParticleScale, bool aIsAttach, HeroAttachType aAttachType, uint aFlag, int overrideId)
    { }
}
