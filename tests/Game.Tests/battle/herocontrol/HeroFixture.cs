using System.Numerics;
using battle;

namespace Game.Tests;

/// <summary>A battle on the first arena with the player's hero on open ground.</summary>
public abstract class HeroFixture
{
    protected const int Thrust = 100001, Sweep = 200001, Heal = 200002, Guard = 100003;

    /// <summary>Level, with nothing in the way for 18 metres towards +x.</summary>
    protected static readonly Vector3 Quay = new(-14, 0, -25);

    protected BattleStage Battle { get; private set; } = null!;
    protected KyBattleHeroControl Own => Battle.Own;
    protected KyBattleHero Body => Own.Hero;
    protected KyBattleHeroControl Foe => Battle.Enemies[0];
    protected Vector3 Place => Own.Transform.Position;
    protected float GroundSpeed => (Body.Speed with { Y = 0 }).Length();

    [TearDown]
    public void EndBattle() => Battle?.Dispose();

    protected void StartTrial(string hero = "an00")
    {
        Battle = BattleStage.Trial(hero, [Thrust, Sweep, Heal, Guard]);
        Battle.Until(() => Body.IsIdle(), "the hero stands");
        foreach (KyBattleHeroControl dummy in Battle.Enemies) dummy.GetComponent<KyBattleHeroAutoRecovery>()!.Enabled = false;
        Put(Quay, 90);
    }

    /// <summary>With one friend and one enemy, whom nobody plays.</summary>
    protected void StartMatch(string hero = "an00")
    {
        int[] cards = [Thrust, Sweep, Heal, Guard];
        Battle = BattleStage.Match(hero, cards, friends: [new Bot(hero, 1, cards)], enemies: [new Bot("du00", 1, cards)]);
        foreach (KyBattleHeroControl other in Battle.Heroes) other.SetIsBattleHeroAiEnable(false);
        Battle.Until(() => Body.IsIdle(), "the hero stands");
        Put(Quay, 90);
    }

    /// <summary>Stands the hero somewhere, with the camera behind it.</summary>
    protected void Put(Vector3 place, float yaw)
    {
        Own.Warp(place + Vector3.UnitY * 0.05f, Maths.Euler(0, yaw, 0), true);
        KyBattleController.SetBattleCameraTargetRotation(Own.Transform.Rotation);
        KyBattleController.SkipPlyaerCameraInterporlation();
        Battle.Step(20);
    }

    /// <param name="offset">as the hero sees it: z is ahead</param>
    protected void PutDummy(KyBattleHeroControl dummy, Vector3 offset)
    {
        Vector3 place = Own.Transform.TransformPoint(offset);
        dummy.Warp(place + Vector3.UnitY * 0.05f, true, true);
        var post = dummy.GetComponent<KyBattleHeroMoveToPosition>();
        if (post != null) post.TargetPosition = place;
    }

    protected static void Down(Key key) => Input.Feed(new InputEvent(InputKind.KeyDown, Code: (int)key));
    protected static void Up(Key key) => Input.Feed(new InputEvent(InputKind.KeyUp, Code: (int)key));

    protected void HitOwn(int power, ATK_ATTR flags = ATK_ATTR.NONE, ATK_ATTR_2 moreFlags = ATK_ATTR_2.NONE)
    {
        flags |= ATK_ATTR.PENETRATION;
        var attack = new AttackParam { owner = Foe.Hero, sender = Foe.Hero, power = power, attr = flags, attr2 = moreFlags };
        KyBattleController.NotifyAttack(Foe, Body, ref attack, null);
    }

    /// <summary>Lays an effect on the hero for ten seconds.</summary>
    protected void Afflict(MASTER_CARD_ID effect) => Body.AddBuffDebuff(new KyBattleObjectBuffDebuff
    {
        SkillParam = new KySkillParamGrowth.Parameter { skillType = (int)effect },
        Duration = 10,
        BuffArea = EBuffDebuffArea.Personal,
    });
}
