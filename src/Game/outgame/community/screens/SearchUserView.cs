/*
 * Searches players by name and lists those found, with recommended players in the same place
 * beforehand. BeforeDisplay returns to that first state each time; Search then swaps the lists,
 * Ask sends the name and Show fills in the answer.
 */
using Main.CacheData;
using Main.Common;
using Main.Util;
using message;
using Network.WebSocket;

namespace Main.Community.User;

/// <summary>The search for other players by their names. Until the first one it shows recommended players.</summary>
public sealed class SearchUserView : MainContentView
{
    private const int RecommendedPlayers = 3;

    public CorrectedInputField nameField = null!;
    public Button btnSearch = null!;
    public RecommendList recommendList = null!;
    public ProfileList profileList = null!;

    public override IObservable<bool> BeforeDisplay(MainContentView? preview)
    {
        recommendList.SceneObject.SetActive(true);
        profileList.SceneObject.SetActive(false);
        nameField.InputField.Text = "";
        return ProfileList.LoadForRows().ThenShow(() =>
        {
            recommendList.SetData(RecommendedPlayers);
            nameField.LengthLimit = (int)KyMasterDataAll.GetRequired(vdx_Param_All_ID.PROFILE_TEXT_LIMIT).param1;
        });
    }

    protected override void StartStep()
    {
        btnSearch.OnClickUnique(_ => Search()).BindTo(this);
        base.StartStep();
    }

    /// <summary>
    /// A blank name hides both lists and brings a message instead of a request.
    /// </summary>
    private void Search()
    {
        recommendList.SceneObject.SetActive(false);
        bool hasName = !MainUtility.IsBlank(nameField.Text);
        profileList.SceneObject.SetActive(hasName);
        if (hasName) Ask(nameField.Text);
        else MainUtility.Tell(TEXT_ID_MAIN.TX_HOME_COMMON_INFO, TEXT_ID_MAIN.TX_PROFILE_ERROR_NAME_EMPTY);
    }

    /// <summary>
    /// A failed request changes nothing here, so rows from an earlier search stay visible.
    /// </summary>
    private void Ask(string name) =>
        ObservableSocket.Request(new ReqSearchUser { words = name }).HoldTaps().Subscribe(Show, static _ => { }).BindTo(this);

    /// <summary>
    /// Blocked players are dropped and the latest login comes first.
    /// </summary>
    private void Show(ResSearchUser answer)
    {
        profileList.SetData([.. answer.profile
            .Where(static user => !ObservableUserData.IsBlock(user.userId))
            .OrderByDescending(static user => user.lastLogin)
            .Select(ProfileItem.Of)]);
        // Counted after the filter: if all five players found are blocked, the message appears as
        // well.
        if (profileList.DataSource.Count == 0) MainUtility.Tell(TEXT_ID_MAIN.TX_HOME_COMMON_INFO, TEXT_ID_MAIN.TX_SEARCH_PLAYER_MSG_01);
    }
}
