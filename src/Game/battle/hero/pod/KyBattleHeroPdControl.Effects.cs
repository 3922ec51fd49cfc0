/*
 * Passes the clip events of the pod's model on to the pod's own effect component, once the viewer,
 * the owner's life and the skill allow it. Beside these one-off effects it keeps a list of lasting
 * ones, which Initialize has built from the setting through CreateUniqueEffects. After each frame
 * the state on the animator's first layer decides which of them show, and all are taken out when
 * the game has ended.
 */
namespace Vandrix;

// The sounds and effects of the pod's clips, and those that last as long as a state of its animator.
public sealed partial class KyBattleHeroPdControl : KvBattleHeroAnimationEventReceiver
{
    private readonly List<PodUniqueEffectControl> podUniqueEffectControlList = [];
    private KyBattleHeroEffect m_effect = null!;
    private KyBattleHeroAnimation m_heroAnim = null!;

    public void SendSE(string aName) => m_effect.PlayAnimationEventSE(aName);
    public void SendEffect(string aName) => m_effect.PlayAnimationEventEffect(aName);

    public void SendSE(Transform? aBase, string aName, float aPitch, int aGroupId, ref Vector3 aOffset, bool aIsAttach, uint aFlag)
    {
        if (!owner.IsMeantForThisViewer(aFlag)) return;

        if (aName.Length == 0)
        {
            // An empty name asks for the sound by group instead: the row of the owner's hero gives
            // both the file and the pitch, in place of the one passed in. Group 0, or a group
            // without a row, stays silent.
            if (aGroupId == 0 || KyMasterDataSoundSe.GetRecord(owner.HeroId, aGroupId, 0) is not { } sound) return;
            (aName, aPitch) = (sound.file, sound.data00);
        }
        // The pitch is the half-width of a random range: 0.1 gives something between -0.1 and 0.1,
        // and 0 leaves the sound as it is.
        m_effect.SendSE(aBase, aName, Randoms.Range(-aPitch, aPitch), aOffset, aIsAttach);
    }

    public void SendEffect(Transform? aBase, string aName, ref Vector3 aOffset, ref Vector3 aOffrot, ref Vector3 aOffscale,
        float aParticleScale, bool aIsAttach, HeroAttachType aAttachType, uint aFlag, int overrideId, string registTransform)
    {
        if (!owner.IsMeantForThisViewer(aFlag)) return;

        m_effect.SendEffect(aBase, aName, aOffset, aOffrot, aOffscale, aParticleScale, aIsAttach, aAttachType, overrideId, registTransform);
    }

    public void SendSkillEffect(Transform? aBase, string aName, ref Vector3 aOffset, ref Vector3 aOffrot, ref Vector3 aOffscale,
        float aParticleScale, bool aIsAttach, HeroAttachType aAttachType, uint aFlag, int overrideId)
    {
        if (!owner.IsMeantForThisViewer(aFlag) || Hero.Hp < 1 || Hero.IsDeadReserve() || Hero.IsDeading()) return;
        if (owner.GetSkillParamGrowth() is not { } skill || owner.IsNeedGuardEffect(skill, -1)) return;
        if (KyBattleHeroControl.IsSelfManageEffect(skill)) return;

        string name = KyBattleHeroControl.StrikesFarOff(skill) ? "fx_skill_base_oneself00_01" : aName;
        // Tested after the exchange above, so a guard effect is dropped only for a skill that does
        // not strike far off; one that does has already got the other name.
        if (name.StartsWith("fx_skill_guard_", StringComparison.Ordinal)) return;

        m_effect.SendSkillEffect(aBase, name, aOffset, aOffrot, aOffscale, aParticleScale, aIsAttach, aAttachType,
            owner.BattlePlayer.GetCardAttribute(-1), skill, -1, Hero.IsSpecialAttaking(), overrideId);
    }

    // A pod has no cards, voice or feet.
    public void SendSkill(int aIndex, float aAtkRate, int aAttr) { }
    public void SendSpecialSkill(int aIndex, float aAtkRate, int aAttr) { }
    public void SendTrg(HeroTrgEvent aTrig) { }
    public void SetEmitterPos(string aName) { }
    public void SendVoice(string aName, int aGroupId, uint aFlag, Transform? aBase, bool aIsAttach) { }
    public void SendFootStepSE(Transform? aBase, ref Vector3 aOffset) { }

    /// <summary>
    /// Needs no check of isInited: the list stays empty until Initialize has set the animator that
    /// IsIn reads.
    /// </summary>
    protected override void AfterFrameStep()
    {
        foreach (PodUniqueEffectControl effect in podUniqueEffectControlList)
            effect.Show(IsIn(effect.DisplayState) && !KyBattleController.IsGameEnded);
    }

    private void CreateUniqueEffects(KyBattleSkillN9PodSetting setting, int variation)
    {
        foreach (KyBattleSkillN9PodSetting.PodUniqueEffect told in setting.podUniqueEffectList)
        {
            Transform? parent = told.isUseHeroTransformAsBase ? Transform : m_heroAnim.FindTransform(told.boneName);
            // A bone that the model lacks costs only this one effect; the others are still made.
            if (parent == null) continue;

            // Two digits at least: variation 3 turns "{variation}" into "03".
            string name = told.effectName.Replace("{variation}", $"{variation:D2}", StringComparison.Ordinal);
            SceneObject? made = KyBattleFactory.CreateEffect(
                name, told.positionOffset, Maths.Euler(told.rotationOffset), told.scaleOffset, 1, parent, true, selfManage: true);
            if (made == null) continue;

            // Below a bone without a size the factory cannot place it.
            made.Transform.LocalPosition = told.positionOffset;
            made.SendTeamColor((EGroupId)Hero.GroupColorId, owner.UserId);
            // The list holds on to the object and plays it in again whenever its state returns, so
            // it must outlive its fading out.
            var inOut = made.GetComponent<KyBattleFxInOutEffect>();
            if (inOut != null) inOut.InactivateInsteadDestroyWhenOut = true;
            // Has to agree with IsActive, which starts as false: Show(false) returns early then
            // and would leave a visible effect standing.
            made.SetActive(false);
            podUniqueEffectControlList.Add(new PodUniqueEffectControl(made, Animator.StringToHash(told.stateName), inOut));
        }
    }

    /// <summary>An effect that shows during one state, which is named by its hash.</summary>
    private sealed record PodUniqueEffectControl(SceneObject Object, int DisplayState, KyBattleFxInOutEffect? InOut)
    {
        public bool IsActive { get; private set; }

        public void Show(bool isShown)
        {
            // Show is called every frame, so only a change may go further; otherwise the effect
            // would start anew each frame.
            if (isShown == IsActive) return;

            IsActive = isShown;
            if (InOut == null) Object.SetActive(isShown);
            else if (isShown) InOut.PlayIn(reset: true);
            else InOut.PlayOut(reset: true, 0, isIgnoreTimeScale: false);
        }
    }
}
