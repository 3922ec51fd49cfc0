/*
 * Carries the form's values to and from local storage. _loadAndInit fills the form on its first
 * showing, with blanks and full lists first and then whatever Restore can read; _saveSettings
 * gathers the current values and writes only what differs from the last saved state. That state
 * lives in m_saveSettings and m_savePrizeList, which also tell, by being null, that nothing has
 * been loaded yet.
 */
using common;
using Main.Windows;
using Network.WebSocket;

namespace Main.Competition;

// What is remembered from the last form. Neither a full disk nor a damaged entry keeps anybody from a competition.
public sealed partial class CompeCreateView
{
    /// <summary>As they were last saved; none before the form is first shown.</summary>
    private CompeCreateSettings? m_saveSettings;
    private List<CompetitionReward>? m_savePrizeList;

    private void _saveSettings()
    {
        CompeCreateSettings settings = CurrentSettings();
        if (!settings.Equals(m_saveSettings))
        {
            m_saveSettings = settings;
            KySave.SaveHomeCompeCreateSettings(ObjectJson.Write(settings));
        }

        List<CompetitionReward> prizes = m_prizeList.GetCompeRewardList();
        // The order of the prizes plays no part: saved (1, 0), (2, 0) and chosen (2, 0), (1, 0)
        // count as the same, and nothing is written.
        if (m_savePrizeList is not null && prizes.Count == m_savePrizeList.Count && prizes.TrueForAll(IsSaved)) return;
        m_savePrizeList = prizes;
        KySave.SaveHomeCompeCreatePrizeList(ArrayByteWrapper.Create(ObservableSocket.Serialize(new CompePrizeChoice { Prizes = prizes })));
    }

    /// <summary>
    /// Needs a loaded list; _saveSettings tests for null before it comes here.
    /// </summary>
    private bool IsSaved(CompetitionReward prize) =>
        m_savePrizeList!.Exists(saved => saved.id == prize.id && saved.rewardIndex == prize.rewardIndex);

    private CompeCreateSettings CurrentSettings() => new()
    {
        Name = m_inputName.Text,
        Comment = m_inputComment.Text,
        IsJoinOwner = m_dropJoinOwner.Chosen(m_dropInfoJoinOwner),
        Pass = m_password,
        CompeTime = m_dropCompeTime.Chosen(m_dropInfoCompeTime),
        EntryTime = StartDelay,
        TeamDivision = (int)m_dropTeamDivision.Chosen(m_dropInfoTeamDivision),
        RankMin = m_dropRankMin.Chosen(m_dropInfoRankMin),
        RankMax = m_dropRankMax.Chosen(m_dropInfoRankMax),
        Capacity = m_dropCapacity.Chosen(m_dropInfoCapacity),
    };

    /// <summary>The first time the form is filled from what was saved. Later only its starts are made anew.</summary>
    private void _loadAndInit()
    {
        if (m_saveSettings is not null)
        {
            // The opening time has moved on, so the flags of the starts are worked out again; the
            // other inputs still hold their values.
            _setDropdownEntryTime();
            ChooseStart(m_saveSettings.EntryTime);
        }
        else
        {
            m_saveSettings = new();
            // Blanks and lists come first, because Restore may return early and can only choose
            // among options that exist.
            Fill("", "", "");
            _setDropdownAll();
            Restore(KySave.LoadHomeCompeCreateSettings());
        }
        if (m_savePrizeList is not null) return;
        m_savePrizeList = LoadPrizes();
        m_prizeList = WindowsManager.Instance.Get<CompeSelectPrize>()!.Init(m_savePrizeList);
    }

    private static List<CompetitionReward> LoadPrizes()
    {
        // Nothing saved is read as zero bytes, and an unreadable entry gives an empty list.
        try { return ObservableSocket.Deserialize<CompePrizeChoice>(KySave.LoadHomeCompeCreatePrizeList()?.array ?? []).Prizes; }
        catch (Protocol.WireException) { return []; }
    }

    private void Restore(string text)
    {
        if (text.Length == 0) return;
        CompeCreateSettings saved;
        try { saved = ObjectJson.Read<CompeCreateSettings>(text); }
        catch (FormatException) { return; }
        // Set only after the text was read, so a damaged entry leaves the blank state to compare
        // with.
        m_saveSettings = saved;
        Fill(saved.Name, saved.Comment, saved.Pass);
        m_dropJoinOwner.Choose(m_dropInfoJoinOwner, saved.IsJoinOwner);
        m_dropCompeTime.Choose(m_dropInfoCompeTime, saved.CompeTime);
        ChooseStart(saved.EntryTime);
        m_dropTeamDivision.Choose(m_dropInfoTeamDivision, (TeamDistributeType)saved.TeamDivision);
        m_dropRankMin.Choose(m_dropInfoRankMin, saved.RankMin);
        m_dropRankMax.Choose(m_dropInfoRankMax, saved.RankMax);
        m_dropCapacity.Choose(m_dropInfoCapacity, saved.Capacity);
    }

    private void ChooseStart(int minutes) => m_dropEntryTime.Choose(m_dropInfoEntryTime!, new EntryTimeInfo(minutes, canEntry: false));

    private void Fill(string name, string comment, string password)
    {
        MainUtility.InputAfterProc(name, m_inputName.InputField, m_txtNameLen, m_nameLimit, aIsCheckLineFeed: true, richOn: false);
        m_resizerComment.SetData(
            MainUtility.InputAfterProc(
                comment, m_inputComment.InputField, m_txtCommentLen, m_commentLimit, aIsCheckLineFeed: false, richOn: false));
        // The label for the password is not touched here; Prepare refreshes it afterwards.
        m_password = password;
    }
}
