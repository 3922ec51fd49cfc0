/*
 * Keeps one record for each user id with a linked hero, and uses it to switch the hero's body off
 * at death and on again at revival. FrameStep makes the records during a battle; Death and Revive
 * look one up by user id, and EndBattle restores all that are dead. Kill turns off colliders and
 * physics, hides the renderers and lets Emit place the burst, whose name, spot and tilt depend on
 * the last blow's skill and the hero. IsDead on the record keeps Kill or Restore from running
 * twice in a row.
 */
namespace Vandrix;

/// <summary>Lets a knocked-out hero vanish in a burst of cubes, and brings its body back.</summary>
public sealed class KyBattleFxHeroDeathVoxel : Singleton<KyBattleFxHeroDeathVoxel>
{
    private const float DeepestGround = 10;

    /// <summary>Renderers on objects of these names are neither hidden nor shown.</summary>
    public string[] m_skipInvisibleSceneObjectNameList = [];

    /// <summary>How far the burst leans away from the killer, 0 to 1.</summary>
    public float m_angleLerpAmount = 0.2f;

    private readonly List<KyBattleFxHeroDeathVoxelInfo> m_battleFxHeroDeathVoxelInfoList = [];

    public float AngleLerpAmount => m_angleLerpAmount;

    /// <summary>
    /// While this is false, no records are made, and a death only marks an existing record as dead.
    /// </summary>
    private static bool IsShown =>
        !KyBattleGuiController.IsSkipDeathVoxel && KyConfigParam.IsEnableQualityLevel(KyConfigQualityLevelDefine.ENABLE_DEATH_VOXEL);

    public static bool IsHeroDisableRendererWhenDead(int heroId) => true;

    public static void Death(int aUserId)
    {
        if (IsValid && Instance.Find(aUserId) is { IsDead: false } info) Instance.Kill(info);
    }

    public static void Revive(int aUserId)
    {
        if (IsValid && Instance.Find(aUserId) is { IsDead: true } info) Instance.Restore(info);
    }

    public static void EndBattle()
    {
        if (!IsValid) return;
        foreach (KyBattleFxHeroDeathVoxelInfo info in Instance.m_battleFxHeroDeathVoxelInfoList)
            if (info.IsDead) Instance.Restore(info);
    }

    /// <summary>None for the skill that leaves nothing to burst.</summary>
    private static string? GetBurstName(MASTER_CARD_ID skill, KyBattleHeroParam hero) => skill switch
    {
        MASTER_CARD_ID.SP_SKILL37 => null,
        MASTER_CARD_ID.CS_SAKURA_STORM => "fx_death_cube_sakura",
        MASTER_CARD_ID.CS_REQUIEM => "fx_death_coffin",
        _ => hero.DeathBurst,
    };

    protected override void FrameStep()
    {
        // Death finds a hero's colliders and body only if an earlier frame has kept a record here.
        if (!KyBattleUtility.IsBattleRunning() || !IsShown || KyBattlePlayerManager.BattlePlayerList is not { } players) return;
        foreach (KyBattlePlayer player in players)
            if (player.IsHeroControllerLinked()) KeepRecord(player);
    }

    protected override void DestructionStep()
    {
        foreach (KyBattleFxHeroDeathVoxelInfo info in m_battleFxHeroDeathVoxelInfoList) info.Dispose();
        m_battleFxHeroDeathVoxelInfoList.Clear();
        base.DestructionStep();
    }

    private static Vector3 GetBurstPosition(KyBattleHero hero, MASTER_CARD_ID skill)
    {
        // A hero of height 2 gives a ray that starts 1 above its position and is 12 long, so
        // ground is found down to 11 below it. Without a hit the burst stays at the body's middle.
        Vector3 halfUp = Vector3.UnitY * (hero.Height / 2), middle = hero.Transform.Position + halfUp;
        if (skill is not (MASTER_CARD_ID.CS_SAKURA_STORM or MASTER_CARD_ID.CS_REQUIEM)) return middle;
        if (!Physics.RayCast(middle, -Vector3.UnitY, out RayHit ground, hero.Height + DeepestGround, LayerFlag.DefaultAndStageCollider))
            return middle;
        // The coffin is placed on the ground itself, the other burst half a hero's height above
        // it.
        return skill == MASTER_CARD_ID.CS_REQUIEM ? ground.Point : ground.Point + halfUp;
    }

    private static void PlayRequiem(SceneObject burst, in AttackParam attack)
    {
        var requiem = burst.GetComponent<KyBattleSkillRequiem>();
        if (requiem == null) return;
        // An attack whose sender is gone is passed on with null for the hero.
        requiem.PlayRequiem(attack.sender == null ? null : attack.sender.GetComponent<KyBattleHeroControl>(), (int)attack.GetParam2(1));
    }

    private KyBattleFxHeroDeathVoxelInfo? Find(int userId)
    {
        foreach (KyBattleFxHeroDeathVoxelInfo info in m_battleFxHeroDeathVoxelInfoList)
            if (info.UserId == userId) return info;
        return null;
    }

    private void KeepRecord(KyBattlePlayer player)
    {
        if (Find(player.m_heroControlLink.UserId) is { } known)
        {
            // The same user id with another player or hero object makes the record stale: its
            // colliders and body belong to the former hero, so it is replaced.
            if (known.BattlePlayerLink == player && known.Hero == player.m_heroLink) return;
            m_battleFxHeroDeathVoxelInfoList.Remove(known);
            known.Dispose();
        }
        m_battleFxHeroDeathVoxelInfoList.Add(new KyBattleFxHeroDeathVoxelInfo(player));
    }

    private void Kill(KyBattleFxHeroDeathVoxelInfo info)
    {
        // Marked even when nothing is shown, so that a second Death is ignored and a later Revive
        // still runs Restore.
        info.IsDead = true;
        if (!IsShown || info.BattlePlayerLink is not { } player || info.Hero == null) return;
        info.SetSolid(false);
        KyBattleController.LeaveEnteredBattleObjectArea(player.m_heroControlLink);
        Vector3 killer = KyBattlePlayerManager.GetBattlePlayerHeroPosition(player.GetLastKilledUserId());
        info.SetVisible(false, m_skipInvisibleSceneObjectNameList);
        if (KyBattleFactory.IsValid) Emit(player, killer);
    }

    private void Restore(KyBattleFxHeroDeathVoxelInfo info)
    {
        info.IsDead = false;
        info.SetSolid(true);
        info.SetVisible(true, m_skipInvisibleSceneObjectNameList);
    }

    private void Emit(KyBattlePlayer player, Vector3 killer)
    {
        AttackParam attack = player.m_heroControlLink.Blows.GetLastDamage().atk_param;
        var skill = (MASTER_CARD_ID)attack.GetSkillRecordId();
        KyBattleHeroParam hero = player.m_heroControlLink.HeroParam;
        // The body is already hidden at this point; without a name the hero vanishes with no
        // burst.
        if (GetBurstName(skill, hero) is not { } name) return;

        Vector3 position = GetBurstPosition(player.m_heroLink, skill);
        bool isUpright = skill is MASTER_CARD_ID.CS_SAKURA_STORM or MASTER_CARD_ID.CS_REQUIEM || hero.BurstsUpright;
        // Height differences to the killer do not count. An upright burst gets a zero vector,
        // which for an amount below 1 shortens the blend but leaves it pointing straight up.
        Vector3 away = isUpright ? Vector3.Zero : ((position - killer) with { Y = 0 }).Normalized();
        // With an amount of 0.2 and a direction of (1, 0, 0) the blend is (0.2, 0.8, 0), a tilt of
        // about 14 degrees away from the killer.
        Quaternion rotation = Maths.FromTo(Vector3.UnitY, Maths.Lerp(Vector3.UnitY, away, m_angleLerpAmount));
        SceneObject? burst = KyBattleFactory.CreateEffect(name, position, rotation, Vector3.One);
        if (burst == null) return;
        if (skill == MASTER_CARD_ID.CS_REQUIEM) PlayRequiem(burst, attack);
        // Any group other than blue counts as red here.
        burst.SendTeamColor(player.m_groupId == (int)EGroupId.Blue ? EGroupId.Blue : EGroupId.Red);
    }

    /// <summary>What of one player's hero is switched off while it is knocked out.</summary>
    private sealed class KyBattleFxHeroDeathVoxelInfo : YbDisposable
    {
        public KyBattlePlayer? BattlePlayerLink;
        public bool IsDead;

        /// <summary>
        /// The body's detection mode as it was when the record was made; SetSolid(true) gives it
        /// back.
        /// </summary>
        private readonly BodyDetection m_collisionDetectionModeBackup;
        private Collider[]? ColliderLinkList;
        private RigidBody? RigidbodyLink;
        private LodSwitcher? LodSwitcherLink;

        public KyBattleFxHeroDeathVoxelInfo(KyBattlePlayer player)
        {
            BattlePlayerLink = player;
            UserId = player.m_heroControlLink.UserId;
            Hero = player.m_heroLink;
            RigidbodyLink = Hero.GetComponentInChildren<RigidBody>();
            LodSwitcherLink = Hero.GetComponentInChildren<LodSwitcher>();
            if (RigidbodyLink != null) m_collisionDetectionModeBackup = RigidbodyLink.Detection;
            ColliderLinkList = Hero.SceneObject.GetComponentsInChildrenWithoutSelf<Collider>();
        }

        public int UserId { get; }
        public KyBattleHero Hero { get; }

        public void SetSolid(bool isSolid)
        {
            YbUtility.SetColliderEnabledArray(isSolid, ColliderLinkList);
            if (RigidbodyLink == null) return;
            // While the hero is out, its body is kinematic, so forces do not move it, and
            // detection drops to the discrete mode.
            RigidbodyLink.Detection = isSolid ? m_collisionDetectionModeBackup : BodyDetection.Discrete;
            RigidbodyLink.IsKinematic = !isSolid;
        }

        public void SetVisible(bool isVisible, string[] skippedNames)
        {
            YbUtility.SetComponentEnable(LodSwitcherLink, isVisible);
            if (Hero != null) YbUtility.SetRendererEnable(Hero.SceneObject, isVisible, skippedNames);
        }

        /// <summary>
        /// Only drops the links; bringing the body back is the work of Restore.
        /// </summary>
        protected override void _onDisposeManaged()
        {
            BattlePlayerLink = null;
            ColliderLinkList = null;
            RigidbodyLink = null;
            LodSwitcherLink = null;
        }
    }
}
