using System.Collections;
using System.Reactive;

namespace Vandrix;

/// <summary>Waits in the match for the hero's first new level.</summary>
public sealed class KyBattleLvUpTutorial : KyBattleTeamTutorialBase
{
    private readonly OneShot<Unit> onWaitLvUpSubject = new();

    public IObservable<Unit> WaitLvUp() => Run(StateWaitLvUp(), onWaitLvUpSubject);

    protected override IEnumerator StateSetup()
    {
        yield return StateSetupBattle();
        Player.BattlePlayer.m_battleHeroReal.AddHeroLevel(0);
        BlockDeck(special: true, equip: true, cards: true);
        ResumeMatch();
    }

    private static IEnumerator StateWaitLvUp()
    {
        KyBattleHeroReal values = Player.BattlePlayer.m_battleHeroReal;
        int before = values.HeroLevel;
        Player.SetAiErrand(AiErrand.TakeLands);         // each of them is worth experience
        while (values.HeroLevel <= before) yield return null;
        yield return new WaitSeconds(1);
        while (Player.Hero.Hp <= 0) yield return null;
    }
}
