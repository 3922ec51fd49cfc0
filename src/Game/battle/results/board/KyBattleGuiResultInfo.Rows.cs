using Main.CacheData;

namespace Vandrix;

/// <summary>The players' rows.</summary>
public sealed partial class KyBattleGuiResultInfo
{
    private const int SecondsPerMinute = 60;

    /// <summary>Below rank S1 nobody is told which players were the computer's.</summary>
    private static bool _isDispAiIcon() => ObservableUserData.User is { battleRank: >= structure.BattleRank.BATTLE_RANK_S1 };

    private void _setupInfoResult()
    {
        m_teamMembersNum = Math.Min(m_teamMembersNum, SizeOfLargerTeam());
        _shrinkPlayerList();
        FillTeam(EGroupId.Blue, 0);
        FillTeam(EGroupId.Red, m_teamMembersNum);

        int seconds = (int)KyBattleController.GameTimer;
        m_txtTime.Text = $"{seconds / SecondsPerMinute % 100:00}:{seconds % SecondsPerMinute:00}";

        _sortBattlePoint(0);
        _sortBattlePoint(m_teamMembersNum);
        m_goTeamRootList.SetActive(false);
        m_goTeamRootList.SetActive(true);
    }

    /// <summary>The smaller team has empty rows for those whom it lacks.</summary>
    private static int SizeOfLargerTeam() => Math.Max(
        KyBattlePlayerManager.GetTeamMemberList(EGroupId.Blue, aIsRemoveDeath: false).Count,
        KyBattlePlayerManager.GetTeamMemberList(EGroupId.Red, aIsRemoveDeath: false).Count);

    /// <summary>Rows beyond the teams' size are hidden, and all hidden rows forgotten.</summary>
    private void _shrinkPlayerList()
    {
        int half = m_resultInfoPlayerList.Length / 2;
        for (int i = 0; i < half * 2; i++)
        {
            if (i % half < m_teamMembersNum) continue;
            m_resultInfoPlayerList[i].Transform.SetAsLastSibling();
            m_resultInfoPlayerList[i].SceneObject.SetActive(false);
        }
        m_resultInfoPlayerList = Array.FindAll(m_resultInfoPlayerList, static row => row.SceneObject.ActiveSelf);
    }

    private Span<KyBattleGuiResultInfoPlayer> RowsFrom(int first)
    {
        first = Math.Min(first, m_resultInfoPlayerList.Length);
        return m_resultInfoPlayerList.AsSpan(first, Math.Min(m_teamMembersNum, m_resultInfoPlayerList.Length - first));
    }

    private void FillTeam(EGroupId group, int firstRow)
    {
        List<KyBattlePlayer> team = KyBattlePlayerManager.GetTeamMemberList(group, aIsRemoveDeath: false);
        Span<KyBattleGuiResultInfoPlayer> rows = RowsFrom(firstRow);
        for (int i = 0; i < rows.Length; i++)
        {
            if (i < team.Count) rows[i].Setup(team[i], IsFollowedOrApart(team[i].m_id), _isDispAiIcon());
            else rows[i].Setup(null, false, false);
            rows[i].OpenResult();
        }
    }

    /// <summary>The server lets nobody follow whom he blocks, nor who blocks him.</summary>
    private static bool IsFollowedOrApart(int userId) =>
        ObservableUserData.IsFollow(userId) || ObservableUserData.IsBlock(userId) || ObservableUserData.IsBlocked(userId);

    private void _sortBattlePoint(int aStartIndex)
    {
        Span<KyBattleGuiResultInfoPlayer> rows = RowsFrom(aStartIndex);
        KyBattleGuiResultInfoPlayer[] ranked =
        [
            .. rows.ToArray()
                .OrderByDescending(static row => row.GetBattlePoint())
                .ThenByDescending(static row => row.GetKillCount())
                .ThenBy(static row => row.GetPlayerIndex() == 0)
                .ThenBy(static row => row.GetPlayerIndex()),
        ];
        ranked.CopyTo(rows);
        for (int place = 0; place < rows.Length; place++)
        {
            rows[place].Transform.SiblingIndex = place;
            rows[place].ShowPlace(place + 1);
        }
    }
}
