/*
 * Takes the events that KyBattleHeroAnimation hands out, with names and bones already resolved; a
 * null base means that no bone was named or found.
 */
namespace Vandrix;

/// <summary>Carries out what happens in a model's clips. The vectors are the shared record's own.</summary>
public interface KvBattleHeroAnimationEventReceiver
{
    /// <summary>
    /// The animation name is null when the call comes from inside a clip or from a record that is
    /// not a HeroAttackEvent.
    /// </summary>
    void SendAttack(float aAtkRate, int aAttr, string? aAnim);
    /// <summary>
    /// Events that carry only an index arrive with rate 1 and attribute 0.
    /// </summary>
    void SendSkill(int aIndex, float aAtkRate, int aAttr);
    void SendSpecialSkill(int aIndex, float aAtkRate, int aAttr);
    void SendTrg(HeroTrgEvent aTrig);
    void SendSE(string aName);
    void SendEffect(string aName);
    void SetEmitterPos(string aName);
    void SendSE(Transform? aBase, string aName, float aPitch, int aGroupId, ref Vector3 aOffset, bool aIsAttach, uint aFlag);
    void SendVoice(string aName, int aGroupId, uint aFlag, Transform? aBase, bool aIsAttach);
    void SendFootStepSE(Transform? aBase, ref Vector3 aOffset);

    void SendEffect(Transform? aBase, string aName, ref Vector3 aOffset, ref Vector3 aOffrot, ref Vector3 aOffscale, float aParticleScale,
        bool aIsAttach, HeroAttachType aAttachType, uint aFlag, int overrideId, string registTransform);

    void SendSkillEffect(Transform? aBase, string aName, ref Vector3 aOffset, ref Vector3 aOffrot, ref Vector3 aOffscale,
        float aParticleScale, bool aIsAttach, HeroAttachType aAttachType, uint aFlag, int overrideId);
}
