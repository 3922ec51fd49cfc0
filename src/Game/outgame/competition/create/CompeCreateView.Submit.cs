/*
 * Takes the filled form to a finished competition. _onClickCreate checks the texts, the balance
 * and whatever Obstacle finds, and after the player's consent _createRequest saves the form and
 * sends the room built by MakeRoom. OnCreated completes that same room object from the answer and
 * hands it to the list and the user's data. The comment follows in a request of its own, which can
 * be repeated without creating or paying again; success and giving up both lead to the room.
 */
using common;
using Main.Abatar;
using Main.CacheData;
using message;
using Network.WebSocket;
using static Vandrix.KyMasterDataText;
using static Vandrix.TEXT_ID_MAIN;

namespace Main.Competition;

// The new competition on its way: checked, confirmed, paid, and given its organiser's comment.
public sealed partial class CompeCreateView
{
    private static OutgameDialogManager Dialogs => OutgameDialogManager.Instance;

    private void _onClickCreate()
    {
        if (!_checkInputFieldsLen() || !_checkInputTxt()) return;
        structure.User user = ObservableUserData.User!;
        // Only moneyCharge counts towards the price, and a balance equal to the cost is enough.
        // For operators m_cost is 0.
        if (user.moneyCharge < m_cost)
        {
            Dialogs.ShowConfirmDialog(
                GetText(TX_COMPE_CREATE_TITLE),
                GetText(TX_COMPE_CREATE_SHORTAGE),
                static () => FooterMenu.Instance.ShowGachaMenu(cameraanim: true, card: true, shop: true),
                GetText(TX_COMPE_CREATE_TO_SHOP),
                cancelName: null);
            return;
        }
        if (Obstacle(user) is { } obstacle)
        {
            MainUtility.Tell(TX_COMPE_CREATE_TITLE, obstacle);
            return;
        }
        Dialogs.ShowConfirmDialog(
            GetText(TX_COMPE_CREATE_TITLE),
            string.Format(GetText(TX_COMPE_CREATE_CONFIRM), user.moneyCharge, m_cost),
            _createRequest,
            GetText(TX_HOME_COMMON_OK),
            GetText(TX_HOME_COMMON_CANCEL));
    }

    private bool _checkInputFieldsLen()
    {
        if (m_inputName.IsLessThanLimit() && m_inputComment.IsLessThanLimit()) return true;
        MainUtility.Tell(TX_HOME_COMMON_ERROR, TX_MAIN_ERROR_TEXT_LENGTH_EXCEED_ITEM);
        return false;
    }

    /// <summary>Words that must not be shown are masked in both texts; only the name has to do without them.</summary>
    private bool _checkInputTxt()
    {
        // The fault is kept rather than told at once, so the comment is masked even when the name
        // is refused.
        TEXT_ID_MAIN? fault = null;
        if (MainUtility.IsBlank(m_inputName.Text)) fault = TX_COMPE_ERROR_COMPE_NAME;
        else if (!MainUtility.CheckInputField(m_inputName.InputField, m_txtNameLen)) fault = TX_COMPE_CREATE_NAME_NG_WORD;
        MainUtility.CheckInputField(m_inputComment.InputField, m_txtCommentLen);
        if (fault is { } text) MainUtility.Tell(TX_COMPE_ERROR_TITLE, text);
        return fault is null;
    }

    /// <summary>What keeps the player from the competition, if he takes part, or everybody.</summary>
    private TEXT_ID_MAIN? Obstacle(structure.User user)
    {
        List<BattleRegulation> rules = Rules.regulations;
        // Rank, hero and card matter only to an organiser who plays; the last test applies in both
        // cases.
        if (m_dropJoinOwner.Chosen(m_dropInfoJoinOwner))
        {
            int rank = (int)user.battleRank;
            int lowest = m_dropRankMin.Chosen(m_dropInfoRankMin), highest = m_dropRankMax.Chosen(m_dropInfoRankMax);
            // Both limits are allowed: with 3 to 7, ranks 3 and 7 pass and 8 does not.
            if (rank < lowest || rank > highest) return TX_COMPE_CREATE_ERROR_RANK;
            if (!MainUtility.HasAvailableHero(rules)) return TX_COMPE_TOP_JOIN_DONT_HAVE_HERO;
            if (!MainUtility.HasAvailableCard(rules)) return TX_COMPE_TOP_JOIN_DONT_HAVE_CARD;
        }
        return MainUtility.CanStartBattleRule(rules) ? null : TX_COMPE_ERROR_CANT_START_BATTLE;
    }

    /// <summary>The price may be paid although no answer comes: then nothing else can be done before the home has begun anew.</summary>
    private void _createRequest()
    {
        // Saved before anything is sent, so the form's values are kept even if the request fails.
        _saveSettings();
        bool isOfficial = ObservableUserData.IsOperationAccount();
        int delay = StartDelay;
        // Only the operators' date can be null. A player's start counts from now, not from the
        // opening of the form: 18:00 with a delay of 30 gives 18:30.
        DateTime? start = isOfficial ? ChosenDate() : ServerDateTime.Now().AddMinutes(delay);
        if (start is null)
        {
            MainUtility.Tell(TX_COMPE_ERROR_TITLE, TX_COMPE_ERROR_INVALID_DATE);
            return;
        }
        CompetitionRoom room = MakeRoom(start.Value.ToUnixTime(), isOfficial);
        ObservableSocket
            .Request(new ReqCreateCompetition
            {
                room = room,
                regulationList = Rules.ToCommon(),
                startAfterMinutes = isOfficial ? 0 : delay,
            })
            .HoldTaps()
            .Subscribe(answer => OnCreated(room, answer), GachaPayment.TellFailure)
            .BindTo(this);
    }

    /// <summary>
    /// The same lowest rank goes into joinRank and rankLimitLower, and an empty password means that
    /// none is asked for.
    /// </summary>
    private CompetitionRoom MakeRoom(int startTime, bool isOfficial)
    {
        int lowestRank = m_dropRankMin.Chosen(m_dropInfoRankMin);
        var room = new CompetitionRoom
        {
            password = m_password,
            name = m_inputName.Text,
            distType = m_dropTeamDivision.Chosen(m_dropInfoTeamDivision),
            createUserId = ObservableUserData.User!.userId,
            isNeedPassword = m_password.Length > 0,
            capacity = m_dropCapacity.Chosen(m_dropInfoCapacity),
            isJoinHost = m_dropJoinOwner.Chosen(m_dropInfoJoinOwner),
            competitionTermMinutes = m_dropCompeTime.Chosen(m_dropInfoCompeTime),
            joinRank = lowestRank,
            rankLimitLower = lowestRank,
            rankLimitUpper = m_dropRankMax.Chosen(m_dropInfoRankMax),
            audienceUserLimit = (int)KyMasterDataAll.GetRequired(vdx_Param_All_ID.COMPE_WATCH_PARAM).param5,
            isOfficial = isOfficial,
            competitionStartTime = startTime,
        };
        room.rewardList.AddRange(m_prizeList.GetCompeRewardList());
        return room;
    }

    private void OnCreated(CompetitionRoom room, ResCreateCompetition answer)
    {
        // The balances come from the server's answer and are not reckoned here.
        CompeUtility.TakeBalance(answer.moneyCharge, answer.moneyFree);
        (room.roomId, room.searchId) = (answer.roomId, answer.searchId);
        // From here the room is completed locally, before the list and the user's data receive it.
        room.competitionState = CompetitionState.STATE_RECRUIT;
        room.sponsorUserName = ObservableUserData.User!.Name();
        // Set whether or not the organiser plays; InputPassword then lets him in without asking.
        room.isJoined = true;
        // The request carried the rules beside the room, so the room gets them only now.
        room.regulationList = Rules.ToCommon();
        room.sponsorOsType = KyGameStatus.GetOsType();
        CompeMenuManager.Instance.ListView.AddAndUpdate(room);
        ObservableUserData.UpdateJoinCompe(room);
        // The comment needs the new room's id, so it cannot travel with the first request.
        _insertCommentRequest(answer.roomId, m_inputComment.Text);
    }

    /// <summary>
    /// Success and failure each end in a dialog. A failure goes to OfferRetry, which may call this
    /// again with the same id and text, as often as the player agrees.
    /// </summary>
    private void _insertCommentRequest(int aRoomId, string aComment) => ObservableSocket
        .Request(new ReqInsertCompeComment { compeRoomId = aRoomId, comment = aComment })
        .Subscribe(
            _ => Dialogs.ShowInfomationDialog(GetText(TX_COMPE_TITLE), GetText(TX_COMPE_CREATE_SUCCESS), () => ShowRoom(aRoomId), null),
            _ => OfferRetry(aRoomId, aComment))
        .BindTo(this);

    /// <summary>However the question is closed, the form is left: the competition exists.</summary>
    private void OfferRetry(int roomId, string comment) => Dialogs
        .ShowConfirmCancelDialogAsObservable(
            GetText(TX_COMPE_TITLE),
            GetText(TX_COMPE_ERROR_INSERT_COMMENT),
            GetText(TEXT_ID_NETWORK.TX_NETWORK_DIALOG_RETRY),
            GetText(TEXT_ID_NETWORK.TX_NETWORK_DIALOG_CLOSE),
            handleBackButtonOnBlocking: false)
        .Subscribe(triesAgain =>
        {
            // Giving up leads to the same place as success; only the comment is missing.
            if (triesAgain) _insertCommentRequest(roomId, comment);
            else ShowRoom(roomId);
        })
        .BindTo(this);

    private static void ShowRoom(int roomId) =>
        CompeMenuManager.Instance.ShowTop(aIsStack: false, roomId, CompeUserStatus.STATUS_NONE, false, false);
}
