using System.Collections;

namespace Vandrix;

/// <summary>A lesson within the first match. Whichever comes first brings the computer players; the later ones find them there.</summary>
public abstract class KyBattleTeamTutorialBase : KyBattleTutorialBase
{
    private const int AiLevel = 1;

    public List<int> m_friendBotIds = [2, 3], m_enemyBotIds = [1, 2, 3];

    private bool m_isWaitingForMove;

    public static structure.Player CreateDummyPlayerInfo(KyMasterDataSingleBotRecord aRecord, int aGroupId) => new()
    {
        heroInfo = new structure.HeroInfo { heroId = aRecord.hero_id, costumeNo = aRecord.variation_no },
        battleDeckInfo = KyBattleManagerBase.DeckOf(aRecord),
        groupId = aGroupId,
        deckId = 1,
        user = new structure.User { name = aRecord.name() },
    };

    /// <summary>The game is stopped afterwards.</summary>
    public IEnumerator StateSetupBattle()
    {
        Battle.StopGame();
        if (KyBattleController.GetAllPlayer().Count <= 1)
        {
            // A skip now would leave the teams half made.
            KyBattleGuiTutorialSkipButton.SetIsEnable(false);
            yield return CreateTeam(m_friendBotIds, EGroupId.Blue, firstPoint: 2);
            yield return CreateTeam(m_enemyBotIds, EGroupId.Red, firstPoint: 1);
            SendToStart(Player);
        }
        KyBattleController.ShowAllStageLand();
        KyBattleController.ChangeStageLands(MatchLands);
        KyBattleGuiTutorialSkipButton.SetIsEnable(true);
    }

    protected static void SendToStart(KyBattleHeroControl hero)
    {
        Transform start = KyBattleController.GetRespawnPoint(hero.Hero.GroupId, hero.RespawnPointId)!;
        hero.Warp(start.Position, start.Rotation, updateTargetPosition: false);
    }

    protected static void AllowAllMoves()
    {
        KyBattleController.EnableStickInput();
        KyBattleController.EnableDashInput();
        KyBattleController.EnableMoveInput();
    }

    protected static void ResumeMatch()
    {
        Battle.ResumeGame();
        KyBattleController.SetPlayerCamera(null);
        ShowLandPlates();
    }

    /// <summary>For a step that the player has to do: the hero is safe meanwhile, and auto-play lets go of it.</summary>
    protected static IEnumerator TakeAside(Func<bool> isFree)
    {
        KyBattlePlayerManager.SetIsEnableBattleHeroAiMyself(false);
        do
        {
            Player.Hero.SetMuteki(true);
            yield return null;      // what auto-play has just ordered shows only now
        }
        while (!isFree());
    }

    /// <summary>Time stands still for the player's move. It runs only while the hero has to finish something else first.</summary>
    protected IEnumerator WaitForMove(Func<bool> isPossible, Func<bool> isMade)
    {
        m_isWaitingForMove = true;
        while (!isMade())
        {
            if (isPossible()) KyGameTimer.StopTime();
            else KyGameTimer.ResumeTime();
            yield return null;
        }
        m_isWaitingForMove = false;
    }

    protected static bool IsDashing(KyBattleHeroControl hero) => hero.Hero.IsDashAttacking() || hero.Hero.IsDashing();

    /// <summary>A skip must not leave the hero invincible or on an errand, nor the time standing.</summary>
    protected override void DestructionStep()
    {
        base.DestructionStep();
        if (m_isWaitingForMove) KyGameTimer.ResumeTime();
        if (!KyBattleController.IsValid || Player == null) return;
        Player.Hero.ResetMuteki();
        Player.SetAiErrand(AiErrand.None);
    }

    private static IEnumerator CreateTeam(List<int> botIds, EGroupId group, int firstPoint)
    {
        foreach ((int index, int botId) in botIds.Index())
        {
            if (KyMasterDataSingleBot.Instance.GetRecordById(botId) is not { } bot) continue;
            Transform start = KyBattleController.GetRespawnPoint((int)group, firstPoint + index)!;
            bool isThere = false;
            Battle.CreateAiPlayer(CreateDummyPlayerInfo(bot, (int)group), start.Position, start.Rotation, bot.ai_file, AiLevel, hero =>
            {
                hero.SetIsBattleHeroAiEnable(true);
                isThere = true;
            }, null);
            while (!isThere) yield return null;
        }
    }
}
