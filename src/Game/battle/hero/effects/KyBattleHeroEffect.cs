namespace Vandrix;

/// <summary>Plays the effects and sounds of a hero.</summary>
public sealed partial class KyBattleHeroEffect : Component
{
    public bool voiceEnable = true;
    public bool VoiceEnable { get; set; }
    public SceneObject? CaptureHandgunEffectObject { get; set; }
    public SceneObject? SkillComboHandgunEffectObject { get; set; }
    public void SetupInfo(KyBattleHeroControl aHeroControl, EGroupId aGroupId, bool isSubHero = false) { }
    public void SetEmitterPos(string aName) { }
    public void PlayAnimationEventEffect(string aName) { }
    public void PlayAnimationEventSE(string aName) { }
    public void SendEffect(Transform? aBase, string aName, Vector3 aOffset, Vector3 aOffrot, Vector3 aOffscale, float aParticleScale, bool aIsAttach, HeroAttachType aAttachType, int overrideId = 0, string? registTransform = null) { }
    public void SendSkillEffect(Transform? aBase, string aName, Vector3 aOffset, Vector3 aOffrot, Vector3 aOffscale, float aParticleScale, bool aIsAttach, HeroAttachType aAttachType, EAttributeType aAttribute, KySkillParamGrowth? aSkillParam, int aSlotNo, bool isSpecial, int overrideId = 0) { }
    public void SendSE(Transform? aBase, string aName, float aPitch, Vector3 aOffset, bool aIsAttach) { }
    public void SendVoice(string aName, Transform? aBase, bool aIsAttach, int emitterId, int groupId, int priorityLevel) { }
    public bool IsOnePlayVoice(int groupId) => false;
    public bool IsPlayVoice(int emitterId, int groupId) => false;
    public void StopVoice(int emitterId, int groupId) { }
    public void PlayHit(KyBattleHeroControl aDamaged, Vector3 aHitPos, bool isDash, bool isWeak, bool isMuteki, AttackParam aAttack, int aHeroId, bool isGuard, Transform? aParent = null) { }
    public SceneObject? PlayMuteki(Vector3 aPos, string aName, int aHeroId) => null;
    public void PlaySkill(KyCardReal aCard, Vector3 aOffset) { }
    public void PushCardStock() { }
    public void PopCardStock() { }
    public void ClearCardStock() { }
    public void PlayDefaultGuardOutEffect(int aSkillRecordId) { }
    public void PlayBreakGuardOutEffect(int aSkillRecordId, string? aSeName) { }
    public float GetGuardSkillDuration(KySkillParamGrowth aSkillParam) => 0;
    public SceneObject? CreateTrackableEffect(string id, string effectName, Vector3 position, Quaternion rotation, Vector3 scale, float particleScale = 1, string? parentBoneName = null, bool isLocal = true, bool isReplaceStack = false, bool isWorldParent = false) => null;
    public bool RemoveTrackableEffect(string id, int outEffectIndex = 0, bool isIgnoreTimeScale = false) => false;
}
