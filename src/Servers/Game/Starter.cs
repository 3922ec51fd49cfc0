using Servers.Content;
using Servers.Storage;
using structure;
using Vandrix;

namespace Servers.Game;

/// <summary>What every player has from the start, by the tables.</summary>
internal static class Starter
{
    private const int VeteransGems = 3000;

    public static IEnumerable<int> Icons(Tables tables) =>
        tables.Icons.recordList.Where(static icon => icon.init != 0).Select(static icon => icon.id);

    public static IEnumerable<int> Phrases(Tables tables) =>
        tables.Phrases.recordList.Where(static phrase => phrase.init != 0).Select(static phrase => phrase.id);

    public static IEnumerable<int> Labels(Tables tables) =>
        tables.Labels.recordList.Where(static label => label.dist_type == (int)MASTER_EXITEM_ID.PROFILE_LABEL_DIST_INIT)
            .Select(static label => label.id);

    /// <summary>Those of the tutorial battle.</summary>
    public static int[] Cards(Tables tables) => FourOf(tables.Parameter(vdx_Param_All_ID.ACCOUNT_INIT_PARAM00), first: 1);

    /// <summary>Gives a new account the hero and the cards of the tutorial battle, and fills its phrase slots.</summary>
    public static void Equip(Tables tables, Account account, Treasury treasury)
    {
        User user = account.User;
        user.level = tables.Levels.recordList[0].level;
        user.mainHeroId = (int)tables.Parameter(vdx_Param_All_ID.ACCOUNT_INIT_PARAM00).param1;
        int[] inFront =
        [
            .. FourOf(tables.Parameter(vdx_Param_All_ID.ACCOUNT_INIT_PARAM02), first: 0),
            .. FourOf(tables.Parameter(vdx_Param_All_ID.ACCOUNT_INIT_PARAM03), first: 0),
        ];
        user.phrase.AddRange(inFront.Union(Phrases(tables)).Take(KyMasterDataUtility.PHRASE_LIST_LENGTH));
        treasury.GiveHero(user.mainHeroId);
        foreach (int id in Cards(tables)) treasury.GiveCard(id);
    }

    public static void WaiveTutorial(Account account)
    {
        foreach (TutorialId lesson in Enum.GetValues<TutorialId>())
            if (lesson < TutorialId.TUTORIAL_ID_BATTLE_RESOURCE_DL_START) account.Tutorials.Put((int)lesson);
    }

    /// <summary>Years of play at once, for those who try things out.</summary>
    public static void Promote(Tables tables, User user)
    {
        user.battleRank = user.mostBattleRank = BattleRank.BATTLE_RANK_A;
        user.battlePoint = tables.Ranks.GetById((int)BattleRank.BATTLE_RANK_B)!.rank_up;
        user.moneyCharge = VeteransGems;
    }

    private static int[] FourOf(KyMasterDataAllRecord row, int first) =>
        [.. Enumerable.Range(first, 4).Select(index => (int)row.GetParamByIndex(index))];
}
