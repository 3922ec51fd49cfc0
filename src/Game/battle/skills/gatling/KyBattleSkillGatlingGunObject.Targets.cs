/*
 * Keeps a gun and its copies on other clients agreed about targets. On the owner's client
 * DetectField finds the heroes and its events go out as messages; on a copy the field is in manual
 * mode and is fed by AddRemoteTarget, RemoveRemoteTarget and UpdateByRemoteInfo. A hero entering
 * or leaving the field ends in OnObjectDetected, which turns the gun on or off. CreateDetectField
 * must have run before targets are handed in or a record is built.
 */
using System.Reactive;

namespace Vandrix;

// The owner's client sees who is before the gun and tells the others, whose copies fire at those and no others.
public partial class KyBattleSkillGatlingGunObject
{
    /// <summary>In seconds: after so long without a word from its owner, a copy stops firing.</summary>
    private const float LongestSilence = 1;

    /// <summary>
    /// Scratch list, cleared before each refill and then handed to both the field and the holder by
    /// TakeRemoteTargets.
    /// </summary>
    private readonly List<KyBattleHeroPreciseColliderWrapper> battleObjectsBuffer = [];
    private readonly structure.GatlingGunInfo gatlingGunInfoCache = new();
    private DetectField detectField = null!;
    /// <summary>
    /// Grows only on copies. An added target or a full record sets it back to 0; a removed target
    /// does not.
    /// </summary>
    private float m_silence;

    /// <summary>The relay may be gone before the gun when the scene ends.</summary>
    private bool Announces => IsOwnersGun && KyNetworkController.HasClient;

    public void AddRemoteTarget(KyBattleHeroPreciseColliderWrapper wrapper)
    {
        m_silence = 0;
        detectField.Admit(wrapper);
        gatlingGunHolder.AddRemoteTarget(wrapper);
    }

    public void RemoveRemoteTarget(KyBattleHeroPreciseColliderWrapper wrapper)
    {
        detectField.Dismiss(wrapper);
        gatlingGunHolder.RemoveRemoteTarget(wrapper);
    }

    /// <summary>The same record every time.</summary>
    public structure.GatlingGunInfo GetLatestCacheInfo()
    {
        // The caller must be done with the record before the next call, which overwrites it and
        // empties its list of targets.
        structure.GatlingGunInfo info = gatlingGunInfoCache;
        info.id = Id;
        info.rotationY = Transform.EulerAngles.Y;
        info.position ??= new structure.Position();
        (info.position.x, info.position.y, info.position.z) = (Transform.Position.X, Transform.Position.Y, Transform.Position.Z);
        info.targetIds.Clear();
        // Hero ids go out here and come back through BodyOf as user ids, so for a player's hero
        // the two must be equal.
        foreach (DetectField.ObjectWrapper seen in detectField.Wrappers)
            if (seen.TargetObject != null) info.targetIds.Add(seen.TargetObject.HeroControl!.Hero.Id);
        info.life = life;
        info.targetAngle = targetAngle;
        info.damage = Context.FixedDamageAmount;
        return info;
    }

    public void UpdateByRemoteInfo(structure.GatlingGunInfo record)
    {
        Transform.Rotation = Maths.Euler(0, record.rotationY, 0);
        Transform.Position = record.position.ToVector3();
        life = record.life;
        targetAngle = record.targetAngle;
        Context.FixedDamageAmount = record.damage;
        m_silence = 0;
        battleObjectsBuffer.Clear();
        // Ids without a linked hero are dropped: of 3, 7 and 9, with 7 not linked yet, only 3 and
        // 9 become targets.
        foreach (int userId in record.targetIds)
            if (BodyOf(userId) is var body && body != null) battleObjectsBuffer.Add(body);
        TakeRemoteTargets();
    }

    /// <summary>What guns know a player's hero by.</summary>
    internal static KyBattleHeroPreciseColliderWrapper? BodyOf(int userId) =>
        KyBattlePlayerManager.GetBattlePlayerByUserId(userId) is { } player && player.IsHeroControllerLinked()
            ? player.m_heroControlLink.PreciseColliderWrapper
            : null;

    private void TakeRemoteTargets()
    {
        detectField.AdmitOnly(battleObjectsBuffer);
        gatlingGunHolder.SetRemoteTargets(battleObjectsBuffer);
    }

    /// <summary>
    /// With frames of 0.4 s the first two (0.4, 0.8) return and the third (1.2) empties the
    /// targets. The time is not set back here, so this repeats each frame until the gun is off or
    /// word comes.
    /// </summary>
    private void WaitForOwner(float dt)
    {
        m_silence += dt;
        if (m_silence < LongestSilence || !isTurnOn) return;

        battleObjectsBuffer.Clear();
        TakeRemoteTargets();
    }

    /// <summary>A hero whose player drops out gets a new owner.</summary>
    private void FollowOwnership()
    {
        // Asked anew each frame by FrameStep, because the answer changes when the hero gets
        // another owner.
        detectField.IsManualMode = !IsOwnersGun;
        gatlingGunHolder.SetManualMode(!IsOwnersGun);
    }

    private void CreateDetectField()
    {
        // Call it once per gun: the handlers are added with +=, so a second call on the same field
        // would send each message twice.
        detectField = DetectFieldCollider.SceneObject.GetOrAddComponent<DetectField>();
        detectField.Initialize(Context);
        detectField.OnTargetObjectEnter += targetId =>
        {
            // Announces is read when the event comes, not when the handler is added, so a gun that
            // changes hands starts or stops sending by itself.
            if (Announces) KyNetworkController.SendActionObjectActivate(Context.HeroControl.UserId, Context.Record.id, Id, targetId);
        };
        detectField.OnTargetObjectExit += targetId =>
        {
            if (Announces) KyNetworkController.SendActionObjectDeactivate(Context.HeroControl.UserId, Context.Record.id, Id, targetId);
        };
        detectField.OnObjectDetected += isDetected =>
        {
            // Each further arrival tells true again; TurnOn returns at once if the gun is already
            // firing.
            if (isDetected) TurnOn();
            else TurnOff(force: false);
        };
    }

    /// <summary>The box before the muzzle. Unlike the stream, it does not notice those who are invisible.</summary>
    public sealed class DetectField : GatlingField<Unit>
    {
        public event Action<int>? OnTargetObjectEnter, OnTargetObjectExit;

        /// <summary>Tells at each change whether anybody is inside.</summary>
        public event Action<bool>? OnObjectDetected;

        public void Initialize(KyBattleSkillGatlingGunHolder.KyBattleSkillGatlingGunContext context) => this.context = context;

        protected override bool IsValidTarget(KyBattleHeroPreciseColliderWrapper targetObject) =>
            base.IsValidTarget(targetObject) && !targetObject.HeroControl!.Hero.IsInvisible();

        protected override void OnObjectEnter(ObjectWrapper targetObjectWrapper) => Tell(OnTargetObjectEnter, targetObjectWrapper);
        protected override void OnObjectExit(ObjectWrapper targetObjectWrapper) => Tell(OnTargetObjectExit, targetObjectWrapper);

        private void Tell(Action<int>? change, ObjectWrapper wrapper)
        {
            // A target that is already gone has no id to send, but the count below is told all the
            // same, so its loss can still stop the gun.
            if (wrapper.TargetObject != null) change?.Invoke(wrapper.TargetObject.HeroControl!.Hero.Id);
            OnObjectDetected?.Invoke(Wrappers.Count > 0);
        }
    }
}
