/*
 * StartSkill lights the swarm and sets a time limit, and FrameStep ends it when the time is up,
 * when the battle stops, or a second after the owner dies or is stunned. While it is on,
 * ShowCakeEffect leaves a cake where another hero fell. Cakes outlast the skill: they stay in
 * their own list, and FrameStep goes on checking the ground beneath them after the swarm has gone.
 */
namespace Vandrix;

/// <summary>Fireflies dance about the hero, and a bun is left wherever it knocks somebody out meanwhile.</summary>
public sealed class KyBattleSkillFoxFire : Component
{
    public const string EFFECT_OBJECT_NAME_FACE = "fx_skill_fm_01_face", EFFECT_OBJECT_NAME_FIRE = "fx_skill_fm_01_hitodama";
    public const string EFFECT_OBJECT_NAME_MASK = "fx_skill_fm_01_mask", EFFECT_OBJECT_NAME_CAKE = "fx_skill_fm_01_cake";

    private const string MaskBone = "mask1", CakeParticles = "pt_skill_fm_cake";
    private const float LargeSwarm = 1.5f, SecondsAfterFall = 1;

    private readonly List<SceneObject> cakeEffects = [];
    private KyBattleHeroControl owner = null!;
    private SceneObject? fireEffect;
    private Random randomState = new(0);
    private Routine? m_reservedStop;
    private float duration, timer;
    private bool isFM, hideMaskModel, skillEnabled;
    private int groundCheckFrameCounter;

    /// <param name="skillParam">seconds; the chance that one hero takes the mask off</param>
    public void StartSkill(KyBattleHeroControl heroControl, ref KySkillParamGrowth.Parameter skillParam)
    {
        // Also cancels a stop still waiting from the last use, which would otherwise cut the new
        // swarm short.
        StopSkill();
        owner = heroControl;
        duration = skillParam.param1;
        isFM = owner.Is(MASTER_HERO_ID.FM00);
        // The chance is strict: with param2 at 0.3, a value of 0.2 hides the mask and 0.3 does
        // not. Heroes other than FM00 never reach the comparison's result.
        hideMaskModel = isFM && owner.SyncedRandomValue < skillParam.param2;
        skillEnabled = true;
        timer = 0;
        Vector3 size = new(owner.Is(MASTER_HERO_ID.MC00) ? LargeSwarm : 1);
        fireEffect = KyBattleFactory.CreateEffect(
            EFFECT_OBJECT_NAME_FIRE, Vector3.Zero, Quaternion.Identity, size, 1, SkillFx.BodyOf(owner.Hero), true);
        if (isFM) ShowMaskEffects();
        SetRandomSeed(ShowFx.SeedOf(owner));
    }

    public void StopSkill()
    {
        StopRoutine(m_reservedStop);
        // Cleared so that FrameStep can arrange a delayed stop again in the next use.
        m_reservedStop = null;
        ShowFx.Hide(ref fireEffect);
        skillEnabled = false;
    }

    public void ShowCakeEffect(KyBattleHeroControl deadPlayer)
    {
        // The owner's own fall leaves no cake, nor does any fall while the skill is off.
        if (!skillEnabled || deadPlayer == owner) return;
        SceneObject? cake = ShowFx.AtFallen(deadPlayer, owner, EFFECT_OBJECT_NAME_CAKE);
        if (cake == null) return;
        var body = cake.GetOrAddComponent<RigidBody>();
        body.UseGravity = false;
        body.Velocity = Vector3.Zero;
        // Switched off while the seed is set and on again after, so the particles begin with that
        // seed.
        cake.SetActive(false);
        Transform? buns = cake.Transform.Find(CakeParticles);
        // The upper bound is exclusive. Each cake with particles draws one number, so the order of
        // falls decides which seed it gets.
        if (buns != null && buns.SceneObject.TryGetComponent(out ParticleSystem? particles)) particles.Seed = RandomRange(0, int.MaxValue);
        cake.SetActive(true);
        cakeEffects.Add(cake);
    }

    public void ShowMaskModel()
    {
        if (isFM) owner.Hero.m_heroAnim.SetBoneScale(MaskBone, Vector3.One);
    }

    public void HideMaskModel() => owner.Hero.m_heroAnim.SetBoneScale(MaskBone, Vector3.Zero);
    public void SetRandomSeed(int seed) => randomState = new Random(seed);
    public int RandomRange(int min, int max) => randomState.Next(min, max);

    protected override void FrameStep()
    {
        // Stands before the skillEnabled test because cakes must still drop when the skill is
        // over.
        if (cakeEffects.Count > 0 && ShowFx.IsGroundCheckDue(ref groundCheckFrameCounter)) DropCakes();
        if (!skillEnabled) return;
        // The null test lets only one delayed stop start; without it each frame of lying dead
        // would start another.
        if (m_reservedStop is null && (owner.IsDead || owner.IsVuvudiruStun())) m_reservedStop = StartRoutine(StopSoon());
        timer += KyGameTimer.Game.deltaTime;
        if (!KyBattleUtility.IsBattleRunning() || timer >= duration) StopSkill();
    }

    private System.Collections.IEnumerator StopSoon()
    {
        yield return new WaitSeconds(SecondsAfterFall);
        StopSkill();
    }

    private void ShowMaskEffects()
    {
        ShowFx.AtHero(owner, EFFECT_OBJECT_NAME_FACE);
        Transform head = ShowFx.BoneOf(owner, ShowFx.Head);
        SkillFx.At(head.Position, head.Rotation, EFFECT_OBJECT_NAME_MASK);
        if (hideMaskModel) HideMaskModel();
    }

    private void DropCakes()
    {
        // Runs backwards, since removing an entry shifts those after it.
        for (int i = cakeEffects.Count - 1; i >= 0; i--)
        {
            SceneObject cake = cakeEffects[i];
            bool isShown = cake != null && cake.ActiveSelf;
            // A cake with ground under it stays listed and is checked again later. One without
            // gets gravity and leaves the list, so it is released once; a destroyed or inactive
            // one is just forgotten.
            if (isShown && ShowFx.HasGround(cake!.Transform.Position)) continue;
            if (isShown) cake!.GetComponent<RigidBody>()!.UseGravity = true;
            cakeEffects.RemoveAt(i);
        }
    }
}
