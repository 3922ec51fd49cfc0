/*
 * Looks up a challenge by hero and number and lists its three bot ids as rows; an unknown
 * challenge gives an empty list.
 */
using Main.Common;

namespace Main.Battle.Single;

/// <summary>The opponents of a challenge.</summary>
public sealed class BotTeamList : FixedListPanel<BotTeam, int>
{
    public void SetData(int heroId, int challengeNo)
    {
        KyMasterDataSingleChallengeRecord? challenge = KyMasterDataSingleChallenge.Instance.GetRecordByKey(heroId, challengeNo);
        DataSource = challenge is null ? [] : [challenge.enemy_bot_id_1, challenge.enemy_bot_id_2, challenge.enemy_bot_id_3];
        UpdateItems();
    }
}
