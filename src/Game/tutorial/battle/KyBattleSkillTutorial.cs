using System.Collections;
using System.Reactive;

namespace Vandrix;

/// <summary>Waits in the match until an enemy stands before the hero, and has the player use the first card on it.</summary>
public sealed class KyBattleSkillTutorial : KyBattleTeamTutorialBase
{
    private const int FirstSlot = 0;

    public float m_enemyCloseDist = 5;

    private readonly OneShot<Unit> onWaitMoveCloseEnemy = new(), onWaitInputSkill = new(), onWaitExecSkill = new();

    public IObservable<Unit> WaitMoveCloseEnemy() => Run(StateWaitMoveCloseEnemy(), onWaitMoveCloseEnemy);

    public IObservable<Unit> WaitInputSkill() => Run(StateWaitInputSkill(), onWaitInputSkill);

    public IObservable<Unit> WaitExecSkill() => Run(StateWaitExecSkill(), onWaitExecSkill);

    protected override IEnumerator StateSetup()
    {
        yield return StateSetupBattle();
        AllowAllMoves();
        BlockDeck(special: true, equip: true, cards: true);
        ResumeMatch();
    }

    private IEnumerator StateWaitInputSkill()
    {
        KyBattleDeckCardManager.BlockCardSkill(false, FirstSlot);
        KyBattleDeckCardManager.BlockCardEquip(true);
        KyBattleController.DisableStickInput();
        Player.Hero.SetMuteki(true);
        yield return WaitForMove(CanUseCard, Player.IsInputSkillAttack);
    }

    private static IEnumerator StateWaitExecSkill()
    {
        KyBattleHero hero = Player.Hero;
        yield return WhileInvincible(() => !hero.IsSkillAttacking() && Player.IsInputSkillAttack());
        yield return WhileInvincible(hero.IsSkillAttacking);
        yield return new WaitSeconds(1);
        hero.ResetMuteki();
        KyBattleController.EnableStickInput();
        KyBattleDeckCardManager.BlockCardSkill(false, AllSlots);
    }

    private static IEnumerator WhileInvincible(Func<bool> lasts)
    {
        while (lasts())
        {
            Player.Hero.SetMuteki(true);
            yield return null;
        }
    }

    private static bool CanUseCard() => !IsDashing(Player) && Player.CanSkillAttack() && Player.Hero.Hp >= 1
        && Player.BattlePlayer.m_cardDeckLink!.GetCardReal(FirstSlot)?.BattleCardSystem?.IsCoolDown() != true;

    private IEnumerator StateWaitMoveCloseEnemy()
    {
        Predicate<KyBattleHeroControl> isClose = IsCloseEnemy;
        yield return null;
        Player.SetAiErrand(AiErrand.MeetEnemy);
        while (!CanUseCard() || !KyBattleController.GetAllPlayer().Exists(isClose)) yield return null;
        yield return TakeAside(CanUseCard);
    }

    private bool IsCloseEnemy(KyBattleHeroControl other)
    {
        if (other.Hero.GroupId == Player.Hero.GroupId || other.Hero.Hp <= 0) return false;
        Vector3 way = other.Transform.Position - Player.Transform.Position;
        return way.Length() <= m_enemyCloseDist
            && Maths.Angle(way, Player.Transform.Forward) <= KyBattleParam.Instance.SKILL_TARGET_ANGLE_LIMIT;
    }
}
