namespace Vandrix;

public sealed partial class KyBattleFxUniqueHeroEffect
{
    public enum DamageBehavior { Both = 0, Damaged = 1, NonDamaged = 2 }
    public enum Visibility { All = 0, ManualPlayerOnly = 1, NonManualPlayerOnly = 2 }

    /// <summary>One effect, when it shows and how it follows its bone.</summary>
    [TemplateRecord]
    public sealed class EffectWrapper
    {
        /// <summary>"{variation}" stands for the costume's number.</summary>
        public string EffectName = "";

        /// <summary>The bone is looked for below the root, if one is named.</summary>
        public string BoneName = "", BoneRoot = "";
        public string[] AnimationTagNames = [], AnimationNames = [], MotionNames = [];

        /// <summary>It shows everywhere but in the named states.</summary>
        public bool IsExclusive;

        /// <summary>It goes on unseen while it is hidden.</summary>
        public bool UpdateBackground;
        public bool IsSkipWhenRespawn;

        /// <summary>It needs a buff of one of these skills or effects.</summary>
        public int[] WorkSkillIds = [], WorkTypeIds = [];

        /// <summary>It ends by its own timer, and shows once for each buff.</summary>
        public bool IsWorkEffectUseDestroyTimer;

        /// <summary>With any, only the hero's mesh decides.</summary>
        public string[] DisplayOnlyForSpecificMeshes = [];
        public DamageBehavior DamageBehaviorType;
        public Visibility VisibilityType;
        public Vector3 Position;
        public bool FixPosition, NotUseRootRotationForPosition, SkipUpdatePosition;
        public Vector3 Rotation;
        public bool FixRotation, NotUseRootRotationForRotation, SkipUpdateRotation;
        public Vector3 Scale = Vector3.One;
        public bool FixScale, UseEffectScale;
        public bool IsForceLateUpdate;

        [NotInTemplate] public SceneObject? EffectObject;
        [NotInTemplate] public Transform? EffectTransform, BoneTransform;
        internal int[] AnimationTagHashes = [], AnimationHashes = [];
        internal KyDestroyTimer? destroyTimer;
        internal int currentDisplayingBuffId = -1;
        internal bool IsNeedFixedUpdate;

        internal bool NeedsWork => WorkSkillIds.Length + WorkTypeIds.Length > 0;

        internal bool IsWork(KyBattleObjectBuffDebuff buff) =>
            buff.IsEnable && (Names(WorkSkillIds, buff.ParamLink?.SkillParamLink?.id ?? 0) || Names(WorkTypeIds, buff.EffectId));

        internal bool IsSelected(int tagHash, int stateHash, string? clipName) =>
            Names(AnimationTagHashes, tagHash) || Names(AnimationHashes, stateHash) || Array.IndexOf(MotionNames, clipName) >= 0;

        internal void FollowBone(Transform root)
        {
            if (EffectTransform == null || BoneTransform == null || !EffectTransform.SceneObject.ActiveSelf) return;
            if (!SkipUpdatePosition)
            {
                Vector3 offset = NotUseRootRotationForPosition ? Position : root.TransformVector(Position);
                EffectTransform.Position = FixPosition ? BoneTransform.Position + offset : BoneTransform.TransformPoint(Position);
            }
            if (!SkipUpdateRotation)
            {
                Quaternion frame =
                    !FixRotation ? BoneTransform.Rotation : NotUseRootRotationForRotation ? Quaternion.Identity : root.Rotation;
                EffectTransform.Rotation = frame * Maths.Euler(Rotation);
            }
            if (!UseEffectScale) EffectTransform.LocalScale = FixScale ? Scale : Scale * BoneTransform.WorldScale;
        }

        private static bool Names(int[] ids, int id) => id != 0 && Array.IndexOf(ids, id) >= 0;
    }
}
