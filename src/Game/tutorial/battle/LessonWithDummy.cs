/*
 * Puts a scripted enemy on the stage for the lessons derived from it. CreateEnemy, run as a
 * coroutine, asks the battle for a player built by CreateDummyPlayerInfo and waits until OnCreated
 * has filled m_enemyHero and m_enemyPosition. Both are null before that, and m_canSkip is the
 * signal for the wait as well as the answer of CanSkip.
 */
using System.Collections;

namespace Vandrix;

/// <summary>A basic lesson with an enemy that goes where it is sent, and does nothing else.</summary>
public abstract class LessonWithDummy : BasicLesson
{
    public int m_enemyHeroId = 50, m_enemyCostumeId;

    protected KyBattleHeroControl m_enemyHero = null!;
    protected KyBattleHeroMoveToPosition m_enemyPosition = null!;

    /// <summary>Not while the enemy loads: it would arrive after the skip has cleared the stage.</summary>
    private bool m_canSkip = true;

    /// <summary>
    /// Needs at least four ids, because the deck reads indexes 0 to 3.
    /// </summary>
    protected abstract int[] EnemyCardIds { get; }

    public override bool CanSkip() => m_canSkip;

    public structure.Player CreateDummyPlayerInfo() => new()
    {
        heroInfo = new structure.HeroInfo { heroId = m_enemyHeroId, costumeNo = m_enemyCostumeId },
        battleDeckInfo = new structure.BattleDeckInfo { card1 = Card(0), card2 = Card(1), card3 = Card(2), card4 = Card(3) },
        groupId = (int)EGroupId.Red,
        deckId = 1,
        user = new structure.User { name = KyMasterDataText.GetText(TEXT_ID_BATTLE.TX_BATTLE_DUMMY_1) },
    };

    protected IEnumerator CreateEnemy(Transform place)
    {
        // Must come before the call: a callback run inside it would otherwise have its true
        // overwritten, and the loop would not end.
        m_canSkip = false;
        Battle.CreateDummyPlayer(CreateDummyPlayerInfo(), place.Position, place.Rotation, OnCreated, Tame);
        while (!m_canSkip) yield return null;

        static void Tame(KyBattleHeroControl hero) => hero.SetIsScriptControllableAI(true);

        void OnCreated(KyBattleHeroControl hero)
        {
            Tame(hero);
            m_enemyPosition = hero.SceneObject.AddComponent<KyBattleHeroMoveToPosition>();
            m_enemyPosition.TargetPosition = place.Position;
            m_enemyHero = hero;
            m_canSkip = true;
        }
    }

    private structure.CardInfo Card(int slot) => new() { cardId = EnemyCardIds[slot] };
}
