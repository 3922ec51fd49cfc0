/*
 * Each sound and voice ends in m_effect; the ways there differ in who may hear it. Sounds from
 * clips ask for player and camera, voices from clips only for the player, and the voice drawn by
 * group alone follows the play_target of its row. Voices also move the lips, through MoveLips.
 */
using static Vandrix.MASTER_SOUND_ID;

namespace Vandrix;

// The hero's sounds, steps and voices, for its clips and for other code.
public partial class KyBattleHeroControl
{
    public virtual void SendSE(string aName) => m_effect.PlayAnimationEventSE(aName);

    /// <param name="aName">empty for one out of the hero's group of sounds</param>
    /// <param name="aPitch">by how much chance may change the pitch</param>
    public virtual void SendSE(Transform? aBase, string aName, float aPitch, int aGroupId, ref Vector3 aOffset, bool aIsAttach, uint aFlag)
    {
        if (!IsMeantForThisViewer(aFlag)) return;
        // A name wins over a group. A sound drawn from the group brings its own pitch range in
        // data00, and aPitch is then not used. With neither, the hero is silent.
        if (aName.Length > 0) PlaySound(aBase, aName, aPitch, aOffset, aIsAttach);
        else if (aGroupId > 0 && KyMasterDataSoundSe.GetRecord(HeroId, aGroupId, 0) is { } sound)
            PlaySound(aBase, sound.file, sound.data00, aOffset, aIsAttach);
    }

    public virtual void SendFootStepSE(Transform? aBase, ref Vector3 aOffset)
    {
        // The giant's steps belong to form level 1 only; at other levels the same hero walks with
        // the usual sound.
        MASTER_SOUND_ID group = Rule.BecomesGiant && Form.Level == 1 ? SE_FOOTSTEP_SPECIAL : SE_FOOTSTEP;
        if (KyMasterDataSoundSe.GetRecord(HeroId, (int)group, CostumeNo) is { } step)
            PlaySound(aBase, step.file, step.data00, aOffset, isAttached: false);
    }

    /// <summary>A clip's voice: the one named, or one out of the group.</summary>
    public virtual void SendVoice(string aName, int aGroupId, uint aFlag, Transform? aBase, bool aIsAttach)
    {
        if (!IsMeantForThisPlayer(aFlag) || !m_battlePlayer.IsValid()) return;
        // A hero may come back while the game is not running or the result is being cut in, and it
        // then says nothing.
        if (aGroupId == (int)VO_RESPOWN && (KyBattleController.IsGameResultCutting || !KyBattleController.IsGameRunning)) return;

        // The skill that is playing may change the name. Only an empty result leads on to the
        // group.
        string name = KyBattleUtility.GetReplaceSkillVoice(aName, aGroupId, HeroId, GetSkillParamGrowth());
        if (name.Length > 0)
        {
            // A name without a record is still played, but the lips stay still.
            MoveLips(KyMasterDataSoundVoice.GetRecord(HeroId, name));
            m_effect.SendVoice(name, aBase, aIsAttach, UserId, aGroupId, 0);
            return;
        }
        // The rule may swap the group, and the swapped one is also passed on with the voice.
        int group = Rule.ChooseVoice(aGroupId);
        if (KyBattleUtility.GetVoiceRecordRandom(m_battlePlayer, group) is { } voice)
            Speak(voice, group, aBase, aIsAttach, voice.priority_level);
    }

    /// <summary>One voice out of a group, for those whom its row lets hear it.</summary>
    public virtual void SendVoice(int groupId, KyMasterDataSoundVoiceRecord? otherThanThis = null)
    {
        if (groupId == (int)VO_N_DAMAGE && IsRA00AbilitySelfHarm) return;
        if (KyBattleUtility.GetVoiceRecordRandom(m_battlePlayer, groupId, otherThanThis) is not { } voice) return;
        bool isManual = KyBattleController.IsManualPlayer(this), isFriend = m_hero.GroupId == KyBattleController.GetLocalPlayerGroupId();
        // The voice is drawn before this test, so one that may not be heard leaves silence, not
        // another try. For an enemy hero, ALL, ENEMY and SELF_ENEMY are heard; an unknown target
        // is not.
        bool isHeard = (MASTER_SOUND_ID)voice.play_target switch
        {
            PLAYTARGET_ALL => true,
            PLAYTARGET_SELF => isManual,
            PLAYTARGET_FRIEND => isFriend,
            PLAYTARGET_ENEMY => !isFriend,
            PLAYTARGET_SELF_ENEMY => isManual || !isFriend,
            _ => false,
        };
        if (isHeard) Speak(voice, groupId, null, isAttached: false, priority: 0);
    }

    /// <summary>
    /// The range works both ways: 0.1 gives a change between -0.1 and 0.1, and 0 gives none.
    /// </summary>
    private void PlaySound(Transform? bone, string name, float pitchRange, Vector3 offset, bool isAttached) =>
        m_effect.SendSE(bone, name, Randoms.Range(-pitchRange, pitchRange), offset, isAttached);

    internal void Speak(KyMasterDataSoundVoiceRecord voice, int groupId, Transform? bone, bool isAttached, int priority)
    {
        MoveLips(voice);
        m_effect.SendVoice(voice.file, bone, isAttached, UserId, groupId, priority);
    }

    private void MoveLips(KyMasterDataSoundVoiceRecord? voice)
    {
        KyHeroFaceTextureController? face = m_battlePlayer.m_heroFaceTextureController;
        if (face != null && voice is not null) face.PlayLipSync(voice, 0, 0);
    }
}
