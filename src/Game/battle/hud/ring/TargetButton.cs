namespace Vandrix;

/// <summary>Turns the player's hero against the next enemy in its reach, instead of the one that it chose by itself.</summary>
public sealed class TargetButton : Component
{
    private readonly List<KyBattleObject> m_enemies = [];

    public void ChooseNext()
    {
        KyBattleHeroControl? hero = KyBattleController.GetManualPlayer();
        if (hero == null || hero.IsEnableAI || !KyBattleController.IsGameRunning) return;
        m_enemies.Clear();
        foreach (KyBattleHeroControl other in KyBattleController.GetAllPlayer())
        {
            KyBattleHero body = other.Hero;
            bool canBeHit = body.GroupId != hero.Hero.GroupId && body.Hp > 0 && !body.IsHide() && !body.IsInvisible();
            if (canBeHit && hero.Targets.IsInAttackArea(body)) m_enemies.Add(body);
        }
        if (m_enemies.Count == 0) return;
        int present = m_enemies.IndexOf(hero.TargetObj!);
        KyBattleController.SetVandrixTarget(hero, m_enemies[(present + 1) % m_enemies.Count]);
    }
}
