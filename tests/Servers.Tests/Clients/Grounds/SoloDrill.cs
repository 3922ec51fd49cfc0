using Boot;
using Game.Tests;

namespace Servers.Tests.Clients;

/// <summary>Tries moves in a challenge, on one client. The benchmarks use it as well.</summary>
/// <param name="isSeenByFoe">an enemy makes the move, and the player is its target</param>
public sealed class SoloDrill(BattleStage stage, bool isSeenByFoe = false, string arena = "st01") : IDrillMatch
{
    private const string Dummy = "kz00";
    private const int Seconds = 3000;

    public void Begin(string hero, int[] cards)
    {
        var dummy = new Bot(Dummy, 1);
        var battle = new DirectBattle(1) { Arena = arena, Hero = isSeenByFoe ? Dummy : hero, Cards = cards, Seed = 1 };
        stage.Start(battle, [dummy], [isSeenByFoe ? new Bot(hero, 1, cards) : dummy, dummy], Seconds);
        KyBattleHeroControl other = stage.Enemies.First(one => !isSeenByFoe || one.HeroReal.HeroRecordLink.file == hero);
        (int own, int enemy) = (stage.Own.UserId, other.UserId);
        Tell(isSeenByFoe ? $"cast {enemy} {own}" : $"cast {own} {enemy}");
        stage.Until(() => stage.Heroes.TrueForAll(static one => one.Hero.IsIdle()), "all stand ready");
    }

    public string[][] Tell(string order) => [Drill.Do(order).Split('\n', StringSplitOptions.RemoveEmptyEntries)];

    /// <param name="frames">usual ones: of long ones so many fewer</param>
    public void Step(int frames) => stage.Step((int)MathF.Ceiling(frames * Stage.Frame / stage.Stage.FrameSeconds - 0.01f));
    public void BreakOff() => Tell("end");
    public bool Resume() => false;
    public void Dispose() => stage.Dispose();
}
