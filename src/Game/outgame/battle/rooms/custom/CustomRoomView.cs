using System.Reactive.Linq;
using common;
using Main.CacheData;
using Main.Common;
using Main.Windows;
using message;
using Network.WebSocket;
using static common.BattleRegulation.RegulationType;
using static Vandrix.TEXT_ID_MAIN;

namespace Main.Battle.Custom;

/// <summary>
/// A private room of two teams under its host's rules. Showing the screen opens or joins the room, and leaving it leaves.
/// </summary>
[Requires(typeof(ObservableSocketTrigger))]
public sealed partial class CustomRoomView : CustomTeamsView, IRoomScreen
{
    public TextLabel txtRoomId = null!;
    public Util.ToggleButton tglRoomId = null!;
    public Button btnGame = null!;

    private int roomId;
    private bool m_isLeaving;

    int IRoomScreen.RoomId => roomId;
    private static MainViewArgs Args => MainViewArgs.Instance;
    private static bool IsStageMaker => KyGameStatus.Instance.stageMakerStageData.IsUseStageMakerStage;

    public override bool UseMainArgs() => true;

    public override IObservable<bool> BeforeDisplay(MainContentView? preview)
    {
        Reset();
        return ObservableMasterData.LoadText(TEXT_GROUP_INDEX.MAIN)
            .SelectMany(_ => Args.CustomRoomHost ? Create() : Join())
            .OrExplain()
            .Do(static isIn =>
            {
                if (!isIn) BattleMenuUtility.ForgetRoles();
            });
    }

    /// <summary>The others may have begun without the player while another screen lay on the room.</summary>
    public override void BeforeDisplayOnBack(MainContentView? preview)
    {
        if (roomId == 0) Streams.NextFrame().Subscribe(_ => Back()).BindTo(this);
    }

    public override IObservable<bool> OnBackButton(MainContentView? preview)
    {
        bool canStay = CanStay(preview);
        m_isLeaving = true;
        return Leave().SelectMany(hasLeft =>
        {
            m_isLeaving = false;
            if (!hasLeft && canStay) return Observable.Return(false);
            roomId = 0;
            (Args.CustomRoomHost, Args.JoinRoomAsAudience) = (false, false);
            return base.OnBackButton(preview);
        });
    }

    protected override void StartStep()
    {
        GetComponent<ObservableSocketTrigger>()!.OnCustomRoomAsObservable().Subscribe(UpdateRoomInfo).BindTo(this);
        ObservableSocket.OnConnect.Subscribe(OnConnect).BindTo(this);       // the stack tells only the screen on top
        RoomNumber.BindCover(tglRoomId);
        btnGame.OnClickUnique(_ => Invite()).BindTo(this);
        btnStart.OnClickUnique(_ => Finish()).BindTo(this);
        btnStartForce.OnClickUnique(_ => Finish()).BindTo(this);
        base.StartStep();
    }

    /// <summary>The rules as they were last saved, without one that the table hides from players.</summary>
    internal static BattleRegulationList OwnRules()
    {
        BattleRegulationList rules = ObservableUserData.BattleRegulationHolderCurrent.BattleRegulationListFix().ToCommon();
        if (KyMasterDataCustomRule.Instance.GetRecordByType((int)TEAM_SAME_HERO_LIMITED) is { default_idx: -1 })
            rules.regulations.RemoveAll(static rule => rule.type == TEAM_SAME_HERO_LIMITED);
        return rules;
    }

    /// <summary>Opens a room on the chosen stage. The player fights there as this hero, or watches if he has chosen so.</summary>
    internal static IObservable<bool> Open(BattleRegulationList rules, int heroId, int costumeId, int deckNo)
    {
        int audience = rules.Enabled(SYSTEM_MAX_AUDIENCE)?.valueInt
            ?? (int)(KyMasterDataCustomRule.Instance.GetRecordByType((int)SYSTEM_MAX_AUDIENCE)?.DefaultValue() ?? 0);
        if (Args.JoinRoomAsAudience)
        {
            return ObservableSocket.Request(new ReqCreateCustomRoomAsAudience
            {
                stageId = Args.StageId,
                randomStage = Args.StageSelectByRandom,
                maxAudienceNum = audience,
                regulationList = rules,
                isStageMaker = IsStageMaker,
            }).Select(static _ => true);
        }
        return Entrance.EnterRoom<ResCreateCustomRoom>(() =>
        {
            var request = new ReqCreateCustomRoom
            {
                stageId = Args.StageId,
                randomStage = Args.StageSelectByRandom,
                maxAudienceNum = audience,
                heroId = heroId,
                deckNo = deckNo,
                costumeId = costumeId,
                regulationList = rules,
                isStageMaker = IsStageMaker,
            };
            request.ruleValue.AddRange(KyGameStatus.Instance.customRuleValue);
            return request;
        }).Select(answer => IsLetIn(rules, answer.ngList));
    }

    /// <returns>false, after the window of the rules, when the player's hero or deck breaks some of them</returns>
    private static bool IsLetIn(BattleRegulationList? rules, List<BattleRegulation.RegulationType> broken)
    {
        if (broken.Count > 0) BattleRegulationConfirm.Show(rules, broken, isCompe: false);
        return broken.Count == 0;
    }

    private void Reset()
    {
        Reset(isWatching: Args.JoinRoomAsAudience);
        roomId = 0;
        btnGame.Interactable = false;
        txtRoomId.Text = RoomNumber.Unknown;
        tglRoomId.IsOn = ObservableUserData.CoverRoomIdText;
    }

    private IObservable<bool> Create()
    {
        BattleRegulationList rules = OwnRules();
        teamMaxNum = rules.TeamSize();
        EmptyPanels(teamMaxNum);
        return Open(rules, Args.HeroId, Args.VariationNo, Args.DeckIndex);
    }

    private IObservable<bool> Join()
    {
        EmptyPanels(0);
        int number = Args.CustomRoomId;
        if (joinAsAudience)
            return ObservableSocket.Request(new ReqJoinCustomRoomAsAudience { roomId = number, isStageMaker = IsStageMaker })
                .Select(static _ => true);
        return Entrance.EnterRoom<ResJoinCustomRoom>(() => new ReqJoinCustomRoom
        {
            roomId = number,
            heroId = Args.HeroId,
            deckNo = Args.DeckIndex,
            costumeId = Args.VariationNo,
            isStageMaker = IsStageMaker,
        }).Select(static answer => IsLetIn(answer.regulationList, answer.ngList));
    }

    private IObservable<bool> Leave() => roomId == 0 ? Observable.Return(true)
        : joinAsAudience ? ObservableSocket.Request(new ReqLeaveCustomRoomAsAudience { roomId = roomId, isStageMaker = IsStageMaker })
            .HasLeft()
        : ObservableSocket.Request(new ReqLeaveCustomRoom { roomId = roomId, isStageMaker = IsStageMaker }).HasLeft();

    private void Invite() => WindowsManager.Instance.Show<InviteBattleRoom, InviteBattleRoom.Item>(new InviteBattleRoom.Item
    {
        TweetType = Sns.ETweetType.InviteCustom,
        RoomId = txtRoomId.Text,
        Message = KyMasterDataText.GetText(
            IsStageMaker ? TX_CUSTOM_WAITING_INVITE_TITLE_STAGEMAKER_BATTLE : TX_CUSTOM_WAITING_INVITE_TITLE_01),
        SNSFormat = KyMasterDataText.GetText(IsStageMaker ? TX_HOME_INVITE_STAGEMAKER_BATTLE : TX_HOME_INVITE_CASTOM),
    });

    private void Finish() => ObservableSocket.Request(new ReqFinishCustomRoom { roomId = roomId, isStageMaker = IsStageMaker })
        .HoldTaps()
        .Subscribe(_ => btnStart.Interactable = btnStartForce.Interactable = false, BattleMenuUtility.Explain)
        .BindTo(this);
}
