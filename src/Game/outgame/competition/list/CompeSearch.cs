/*
 * Asks for a name or an ID and gives the competitions found to whoever opened the window.
 * BeforeOpen clears the input and sets its limit, and a tap on the button runs Search. A result is
 * handed over before the window closes; an error is explained and leaves the window open with its
 * text, so the player can try again.
 */
using System.Reactive.Linq;
using common;
using Main.Battle;
using Main.Common;
using Main.Util;
using message;
using Network.WebSocket;

namespace Main.Windows;

/// <summary>Searches the competitions by a name or an ID. Without one it finds them all.</summary>
public sealed class CompeSearch : BaseWindowCallback<VoidItem, CompeSearch.CompeSearchResult>
{
    public CorrectedInputField m_inputSearch = null!;
    public TextLabel m_txtInputLen = null!, m_txtInputLimit = null!;
    public Button m_btnSubmit = null!;

    private int m_commentLimit;

    protected override void StartStep()
    {
        base.StartStep();
        m_inputSearch.LengthLabel = m_txtInputLen;
        m_btnSubmit.OnClickUnique(_ => Search().Do(found =>
        {
            DoSubmitDelegate(found);
            // Reached only with an answer, since an error skips this step and goes to the handler
            // below.
            Close();
        }).Select(static _ => System.Reactive.Unit.Default).Catch(static (Exception error) =>
        {
            BattleMenuUtility.Explain(error);
            return Observable.Empty<System.Reactive.Unit>();
        })).BindTo(this);
        Manager.Add(this);
        SceneObject.SetActive(false);
    }

    protected override void BeforeOpen()
    {
        // The record holds two limits: param1 is for the search text, and the comment of a
        // competition uses param2.
        m_commentLimit = (int)KyMasterDataAll.GetRequired(vdx_Param_All_ID.COMPE_TEXT_LIMIT).param1;
        m_inputSearch.LengthLimit = m_commentLimit;
        m_txtInputLimit.Text = $"{m_commentLimit}";
        // The window is used again, so the last search text has to be cleared, and the counter
        // with it.
        m_inputSearch.InputField.Text = "";
        m_txtInputLen.Text = "0";
    }

    /// <summary>
    /// An empty text fetches the full list with its maintenance data, marked as not searched, so
    /// the caller may replace all it knows. A search brings no maintenance data, hence the null.
    /// </summary>
    private IObservable<CompeSearchResult> Search() => m_inputSearch.Text.Length == 0
        ? ObservableSocket.Request(new ReqGetCompetitionList())
            .Select(static answer => new CompeSearchResult(false, answer.competitionRoomList, answer.maintenanceData))
        : ObservableSocket.Request(new ReqSearchCompetition { searchStr = m_inputSearch.Text })
            .Select(static answer => new CompeSearchResult(true, answer.competitionRoomList, null));

    /// <param name="IsSearched">there may be more competitions than these</param>
    public sealed record CompeSearchResult(
        bool IsSearched, List<CompetitionRoom> CompeRoomList, structure.MaintenanceData? MaintenanceData);
}
