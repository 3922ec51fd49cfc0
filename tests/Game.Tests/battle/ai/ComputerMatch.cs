using System.Numerics;
using Boot;
using Engine;
using Vandrix;

namespace Game.Tests;

/// <summary>
/// A match of six computer players with heroes and cards drawn by a seed, the same for both teams or not. The benchmarks use it as well.
/// </summary>
public sealed class ComputerMatch
{
    /// <summary>The level of a team that does not play.</summary>
    public const int StandsStill = 0;

    private const int TeamSize = 3, DeckSize = 4, StuckFrames = 5 * 30, IdleFrames = 10 * 30;
    private const float LongestStart = 90;

    /// <summary>In metres: what counts as having moved, as having arrived, as an enemy to be ready for, and as the world.</summary>
    private const float Stride = 1, Arrived = 5, Near = 18, Depth = -10, Width = 150, LowestGround = -1.5f;

    private readonly BattleStage _stage;
    private (Vector3 Place, int Frames)[] _rests = new (Vector3, int)[2 * TeamSize], _pauses = new (Vector3, int)[2 * TeamSize];

    /// <summary>Those whom an effect drops or carries away, as its card says.</summary>
    private readonly HashSet<KyBattleHeroControl> _sunk = [];
    private readonly HashSet<KyBattleHeroControl> _living = [];
    private int _lead, _leadFrames, _frames;

    /// <summary>Loads it, and steps to the first frame of its play. The stage must have had a battle before, for its tables.</summary>
    /// <param name="isMixed">no two of the players play the same hero</param>
    /// <param name="arena">or a stage of pieces (<see cref="BuiltStages"/>)</param>
    /// <param name="teamSize">above 3: the bots of the first three come twice</param>
    /// <param name="heroes">in place of those that the seed draws</param>
    /// <param name="ownCards">the level of the first player's cards</param>
    /// <param name="otherCards">that of all others' cards; 0: the lowest</param>
    /// <param name="cards">the only ones that are dealt; by default all</param>
    public ComputerMatch(BattleStage stage, int seed, int blueLevel, int redLevel, int? seconds = null, bool isMixed = false,
        string[]? heroes = null, string arena = "st01",
        int teamSize = TeamSize, int ownCards = 1, int otherCards = 0, IEnumerable<int>? cards = null)
    {
        _stage = stage;
        int size = KyMasterDataArenaStageInfo.Instance.GetRecordList().Find(row => row.file == arena)?.team_members ?? TeamSize;
        Bot[] drawn = Draw(new Random(seed), 2 * size, heroes, otherCards, cards ?? KyMasterDataCard.Instance.GetCardIdList());
        Team = drawn[..size];
        Opponents = isMixed ? drawn[size..] : Team;
        (KyStageMakerStageSaveData, int)? built = BuiltStages.Find(arena);
        var battle = new DirectBattle(1)
        {
            Hero = Team[0].Hero,
            Cards = Team[0].Cards,
            CardLevel = ownCards,
            Seed = seed,
            Arena = built is null ? arena : null,
            Built = built,
        };
        stage.Start(battle, Team[1..], Opponents, seconds);
        if (teamSize > TeamSize) Reinforce(teamSize);
        foreach (KyBattleHeroControl hero in stage.Heroes)
        {
            int level = hero.Hero.GroupId == (int)EGroupId.Blue ? blueLevel : redLevel;
            hero.GetComponent<BehaviorTree>()!.SetVariableValue("I_AI_LEVEL", level);
            hero.SetIsBattleHeroAiEnable(level != StandsStill);
        }
    }

    /// <summary>One that servers have put together, from the first frame of its play on. The computer plays for everybody.</summary>
    public ComputerMatch(BattleStage stage, int seed, HostedBattle battle)
    {
        _stage = stage;
        (Team, Opponents) = (BotsOf(battle, EGroupId.Blue), BotsOf(battle, EGroupId.Red));
        _rests = new (Vector3, int)[battle.Players.Count];
        _pauses = new (Vector3, int)[battle.Players.Count];
        battle.Open(stage);
        stage.Until(() => stage.Manager.IsGameStarted, "the battle has started", LongestStart);
        Randoms.Seed(seed);
        stage.AutoPlay();
    }

    public Bot[] Team { get; }
    public Bot[] Opponents { get; }

    /// <summary>Who was on the way somewhere and did not get on for five seconds, or left the world by itself.</summary>
    public List<string> Stuck { get; } = [];

    /// <summary>Who has stood about for ten seconds, free to go, and with no enemy near.</summary>
    public List<string> Idle { get; } = [];

    /// <summary>Who has died below the ground without a skill that takes it there: thrown out, or on ice that broke.</summary>
    public List<string> Falls { get; } = [];

    /// <summary>For how long the side that is ahead has been so.</summary>
    public float LeadSeconds => _leadFrames * Stage.Frame;

    /// <summary>How long it has been played, which is more than its clock has counted when a hero has stopped the time.</summary>
    public float Seconds => _frames * Stage.Frame;

    public bool IsOver => _stage.Manager.IsGameEnded;
    public int BlueLands => KyBattleController.GetCapturedLandNum((int)EGroupId.Blue);
    public int RedLands => KyBattleController.GetCapturedLandNum((int)EGroupId.Red);

    /// <param name="watch">called after every frame</param>
    /// <param name="mostSeconds">breaks it off</param>
    /// <returns>the number of frames</returns>
    public int PlayToEnd(Action? watch = null, float mostSeconds = float.MaxValue)
    {
        _stage.Until(() =>
        {
            _frames++;
            for (int i = 0; i < _stage.Heroes.Count; i++)
            {
                Watch(_stage.Heroes[i], ref _rests[i]);
                WatchPause(_stage.Heroes[i], ref _pauses[i]);
            }
            int lead = Math.Sign(BlueLands - RedLands);
            _leadFrames = lead == _lead ? _leadFrames + 1 : 0;
            _lead = lead;
            watch?.Invoke();
            return IsOver || Seconds >= mostSeconds;
        }, "the match is over", 600);
        return _frames;
    }

    private void Reinforce(int teamSize)
    {
        for (int place = TeamSize + 1; place <= teamSize; place++)
        {
            _stage.Manager.AddBotPlayer(place % 2 + 1, (int)EGroupId.Blue, place);
            _stage.Manager.AddBotPlayer(place % 3 + 3, (int)EGroupId.Red, place);
        }
        _stage.Until(() => _stage.Heroes.Count == 2 * teamSize && _stage.Heroes.TrueForAll(static hero => hero.Hero.IsReady()), "all heroes are there", 60);
        _rests = new (Vector3, int)[2 * teamSize];
        _pauses = new (Vector3, int)[2 * teamSize];
    }

    private static Bot[] Draw(Random random, int count, string[]? chosen, int cardLevel, IEnumerable<int> dealt)
    {
        string[] heroes = [.. KyMasterDataHero.GetRecordList().Select(static row => row.file).Distinct()];
        int[] cards = [.. dealt];
        random.Shuffle(heroes);
        return [.. (chosen ?? heroes).Take(count).Select(hero =>
        {
            random.Shuffle(cards);
            return new Bot(hero, 1, cards[..DeckSize]) { CardLevel = cardLevel };
        })];
    }

    private static Bot[] BotsOf(HostedBattle battle, EGroupId group) =>
    [
        .. battle.Players.Where(player => player.groupId == (int)group)
            .Select(static player => new Bot(KyMasterDataHero.GetById(player.heroInfo!.heroId)!.file, player.cpuLevel)),
    ];

    private static bool IsOnItsWay(KyBattleHeroControl control)
    {
        KyBattleHero hero = control.Hero;
        if (!control.IsEnableAI || hero.Hp <= 0 || KyBattleTimeScaleManager.IsFreezeTime()) return false;
        if (hero.IsAnyAttacking() || hero.IsHeroAction() || hero.IsHeroActionAfter()) return false;
        if (hero.IsStan() || hero.IsFreezeDebuff(false)) return false;
        if (control.TargetObj is KyStageLand land && land.GroupId == hero.GroupId && land.IsIn(hero)) return false;
        return control.TargetObj == null || Vector3.Distance(control.TargetObj.Transform.Position, hero.Transform.Position) > Arrived;
    }

    private void Watch(KyBattleHeroControl control, ref (Vector3 Place, int Frames) rest)
    {
        Vector3 place = control.Transform.Position;
        if (control.Hero.IsFallDeathDebuff || control.Hero.HasBuffDebuffByEffectId(MASTER_CARD_ID.SKILL_RUN_CHAIN_SAW)) _sunk.Add(control);
        else if (control.Hero.Hp > 0) _sunk.Remove(control);
        if (control.Hero.Hp > 0) _living.Add(control);
        else if (_living.Remove(control) && place.Y < LowestGround && !_sunk.Contains(control))
            Falls.Add($"{control.HeroReal.HeroRecordLink!.file} at {place:0.0} from {control.Hero.LastGroundPosition:0.0} in {control.State.Row?.state}");
        bool isInWorld = (place.Y > Depth && place.Length() < Width) || control.Hero.Hp <= 0 || _sunk.Contains(control);
        if (isInWorld && (!IsOnItsWay(control) || Vector3.Distance(place, rest.Place) > Stride)) rest = (place, 0);
        else if (++rest.Frames == (isInWorld ? StuckFrames : 1)) Stuck.Add(Describe(control));
    }

    private void WatchPause(KyBattleHeroControl control, ref (Vector3 Place, int Frames) pause)
    {
        Vector3 place = control.Transform.Position;
        if (HasToStand(control) || Vector3.Distance(place, pause.Place) > Stride) pause = (place, 0);
        else if (++pause.Frames == IdleFrames) Idle.Add(Describe(control));
    }

    /// <summary>It acts, cannot move, takes a land, or is ready for an enemy.</summary>
    private bool HasToStand(KyBattleHeroControl control)
    {
        KyBattleHero hero = control.Hero;
        if (!control.IsEnableAI || hero.Hp <= 0 || !hero.IsIdle() || !control.CanMove) return true;
        if (hero.IsFreezeDebuff(false) || KyBattleTimeScaleManager.IsFreezeTime()) return true;
        return KyBattleUtility.IsInArea(hero, (EGroupId)hero.GroupId, aIsGroupIdReverse: true)
            || _stage.Heroes.Exists(other => other.Hero.GroupId != hero.GroupId
                && other.Hero.Hp > 0 && Vector3.Distance(other.Transform.Position, hero.Transform.Position) < Near);
    }

    private static string Describe(KyBattleHeroControl control)
    {
        string target = control.TargetObj == null ? "nothing" : control.TargetObj.Name;
        string effects = string.Join(' ', control.Hero.GetBuffDebuffList().Select(static effect => effect.SkillParam.skillType));
        Vector3 place = control.Transform.Position;
        int stage = control.Hero.LAYER_MASK_BG;
        bool stands = Physics.RayCast(place + Vector3.UnitY, -Vector3.UnitY, out RayHit floor, 2, stage, TriggerHits.Ignore);
        return $"{control.Name} at {place:0.0} on {(stands ? floor.SceneObject.Name : "nothing")} in {control.State.Row?.state} "
            + $"going for {target}, {KyBattleController.GameTimer:0} s before the end"
            + (effects.Length > 0 ? $", under effects {effects}" : "");
    }
}
