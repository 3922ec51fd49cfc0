/*
 * Defines the sounds and voice lines that start, repeat and stop with a hero's states.
 * HeroStateRule compares the animator's state, StateEvent adds the conditions on buffs, damage and
 * death in Suits, and the owner calls Switch with the joint result. Switch leads to OnActivated
 * and OnDeactivated, and OnUpdate runs while the rule is on. Initialize must come first, since it
 * finds the bone, completes the asset name and hashes the state names.
 */
using System.Globalization;

namespace Vandrix;

public sealed partial class KyBattleFxUniqueHeroState
{
    public enum DamageBehavior { Both = 0, Damaged = 1, NonDamaged = 2 }

    /// <summary>Something that is heard at a bone, and when.</summary>
    public abstract class StateEvent : HeroStateRule
    {
        /// <summary>"{variation}" stands for the costume's number.</summary>
        public string AssetName = "";
        public string BoneName = "";

        /// <summary>It needs a buff of one of these skills or effects.</summary>
        public int[] WorkSkillIds = [], WorkTypeIds = [];
        public DamageBehavior DamageBehaviorType;
        public bool DisableWhenDeadReserved;

        /// <summary>
        /// With both lists empty the rule asks for no buff at all.
        /// </summary>
        internal bool NeedsWork => WorkSkillIds.Length + WorkTypeIds.Length > 0;

        protected string ReplacedAssetName { get; private set; } = "";
        protected Transform BoneTransform { get; private set; } = null!;

        internal virtual void Initialize(Transform parent, int variation, KyBattleHero? hero)
        {
            Transform? bone = BoneName.Length > 0 ? parent.FindDeepChild(BoneName) : null;
            // Without a bone name, or when the bone is not found, the sound is placed at the
            // parent.
            BoneTransform = bone != null ? bone : parent;
            ReplacedAssetName = AssetName.Replace("{variation}", variation.ToString("00", CultureInfo.InvariantCulture));
            HashNames();
        }

        internal bool Suits(in HeroMoment moment, KyBattleHero? hero)
        {
            // Outside battles there is no hero and the buff condition is dropped, so the rule
            // depends on the animator alone.
            if (hero != null && NeedsWork && !HasWork(hero)) return false;
            // Each value is refused in the opposite situation: NonDamaged while the hero is being
            // damaged, Damaged while he is not. Both passes either way.
            if (DamageBehaviorType == (moment.IsDamaging ? DamageBehavior.NonDamaged : DamageBehavior.Damaged)) return false;
            return !(DisableWhenDeadReserved && moment.IsDeadReserved);
        }

        internal abstract void OnUpdate(float dt);

        private bool HasWork(KyBattleHero hero)
        {
            // One match is enough. A skill id counts only on an enabled buff, an effect id whether
            // the buff is enabled or not.
            foreach (KyBattleObjectBuffDebuff buff in hero.GetBuffDebuffList())
                if ((buff.IsEnable && Names(WorkSkillIds, buff.SkillId)) || Names(WorkTypeIds, buff.EffectId)) return true;
            return false;

            // An id of 0 does not match, even if 0 stands in the list.
            static bool Names(int[] ids, int id) => id != 0 && Array.IndexOf(ids, id) >= 0;
        }
    }

    /// <summary>A sound at the start or the end of a state, or for as long as it lasts.</summary>
    [TemplateRecord]
    public sealed class SeStateEvent : StateEvent
    {
        public bool IsLoop;

        /// <summary>With any, a loop is a single sound that is played anew after so many seconds.</summary>
        public float LoopDuration;
        public bool OnPlayActivated, OnPlayDeactivated;
        public Vector3 Offset;
        public float FadeOutDuration;
        public bool IsIgnoreLoopFadeIn;

        /// <summary>
        /// Holds the id of a lasting loop only, so that it can be moved and stopped; NoSe means
        /// that none is running.
        /// </summary>
        private int seId = KyAudioManager.NoSe;
        private float ElapsedTime;

        /// <summary>
        /// Worked out at each use, so it follows the bone as the hero moves.
        /// </summary>
        private Vector3 Place => BoneTransform.TransformPoint(Offset);

        internal void StopLoop()
        {
            if (seId != KyAudioManager.NoSe) KyAudioManager.StopSeById(seId, FadeOutDuration);
            // Forgetting the id makes a second call harmless, as when the rule is switched off and
            // the owner is destroyed later.
            seId = KyAudioManager.NoSe;
        }

        internal override void OnUpdate(float dt)
        {
            ElapsedTime += dt;
            if (!IsLoop) return;
            // A lasting loop is only moved along with its bone. A timed one is played again
            // through OnActivated, which resets the clock: with a LoopDuration of 2 it sounds at
            // the start and then in the first frame at or after 2 seconds.
            if (LoopDuration <= 0) KyAudioManager.SetSe3dPosition(seId, Place);
            else if (ElapsedTime >= LoopDuration) OnActivated();
        }

        protected override void OnActivated()
        {
            ElapsedTime = 0;
            if (IsLoop && LoopDuration <= 0) seId = Play(isLoop: true);
            else if (IsLoop || OnPlayActivated) Play(isLoop: false);
        }

        protected override void OnDeactivated()
        {
            // Loops just stop; only a sound that does not loop can play at the end.
            if (IsLoop) StopLoop();
            else if (OnPlayDeactivated) Play(isLoop: false);
        }

        private int Play(bool isLoop) => ReplacedAssetName.Length == 0
            ? KyAudioManager.NoSe
            : KyAudioManager.PlaySe3D(ReplacedAssetName, Place, isLoop: isLoop, isIgnoreLoopFadeIn: IsIgnoreLoopFadeIn);
    }

    /// <summary>A line of the hero's at the start of a state, or again and again while it lasts.</summary>
    [TemplateRecord]
    public sealed class VoiceStateEvent : StateEvent
    {
        public int VoiceGroupId;
        public bool IsLoop;

        /// <summary>Seconds of silence between two lines.</summary>
        public float IntervalTime;

        private int EmitterId;
        private KyBattlePlayer? BattlePlayer;
        private float leftTimeToNextPlay;

        internal override void Initialize(Transform parent, int variation, KyBattleHero? hero)
        {
            base.Initialize(parent, variation, hero);
            // Without a hero BattlePlayer stays null, and Play then keeps silent.
            if (hero == null) return;
            EmitterId = hero.m_Id;
            BattlePlayer = KyBattlePlayerManager.GetBattlePlayerByUserId(EmitterId);
        }

        internal override void OnUpdate(float dt)
        {
            // The countdown stands still while a line of this group is heard, so IntervalTime is
            // measured from the end of a line and not from its start.
            if (!IsLoop || KyAudioManager.IsPlayVoice(EmitterId, VoiceGroupId)) return;
            leftTimeToNextPlay -= dt;
            if (leftTimeToNextPlay > 0) return;
            // Set before playing, so that a try which finds no voice record also waits for the
            // full interval.
            leftTimeToNextPlay = IntervalTime;
            Play();
        }

        protected override void OnActivated()
        {
            // At zero, a looping event speaks in its next OnUpdate; one that does not loop speaks
            // right here.
            leftTimeToNextPlay = 0;
            if (!IsLoop) Play();
        }

        /// <summary>
        /// Cuts off a line that is still being spoken, even if the event does not loop.
        /// </summary>
        protected override void OnDeactivated() => KyAudioManager.StopVoice(EmitterId, VoiceGroupId);

        private void Play()
        {
            // The record is picked at random from the group; nothing plays when there is none.
            if (BattlePlayer is null || KyBattleUtility.GetVoiceRecordRandom(BattlePlayer, VoiceGroupId) is not { } voice) return;
            KyHeroFaceTextureController? face = BattlePlayer.m_heroFaceTextureController;
            if (face != null) face.PlayLipSync(voice, 0, 0);
            KyAudioManager.PlayVoice3D(voice.file, BoneTransform.Position, aBase: BoneTransform, emitterId: EmitterId,
                groupId: VoiceGroupId, priorityLevel: voice.priority_level);
        }
    }
}
