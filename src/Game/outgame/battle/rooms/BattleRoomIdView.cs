using Main.Common;

namespace Main.Battle.Common;

/// <summary>The number pad by which a player joins an arena room or a custom room, to play or to watch.</summary>
public class BattleRoomIdView : MainContentView
{
    public const int NoRoom = -1;

    public TextLabel txtRoomId0 = null!, txtRoomId1 = null!, txtRoomId2 = null!, txtRoomId3 = null!;
    public Button btnInput0 = null!, btnInput1 = null!, btnInput2 = null!, btnInput3 = null!, btnInput4 = null!;
    public Button btnInput5 = null!, btnInput6 = null!, btnInput7 = null!, btnInput8 = null!, btnInput9 = null!;
    public Button btnClear = null!, btnSubmit = null!, btnSubmitAsAudience = null!;
    public Rank.ArenaRoomView arenaRoomView = null!;
    public Custom.CustomRoomView custoRoomView = null!;

    private readonly DigitQueue inputRoomId = new();
    private int tmpRoomId = NoRoom;
    private TimeRewardCheckLevel timeRewardCheckLevel = TimeRewardCheckLevel.Confirm;
    private bool isArena2on2;

    /// <summary>What full slots for time rewards mean to one who joins: he may not, he is asked, or nothing.</summary>
    public enum TimeRewardCheckLevel { Warning, Confirm, None }

    /// <summary>The number that stands there at the next display.</summary>
    public int TmpRoomId { set => tmpRoomId = value; }

    /// <summary>None until all places are filled.</summary>
    protected int? RoomId => inputRoomId.IsFull && int.TryParse(inputRoomId.Text, out int roomId) ? roomId : null;

    private static MainViewArgs Args => MainViewArgs.Instance;
    private static bool IsForArena => Args.BattleViewMode == BattleViewMode.ARENA;

    public void SetBeforeJoinArenaSetting(TimeRewardCheckLevel checkLevel, bool is2on2)
    {
        timeRewardCheckLevel = checkLevel;
        isArena2on2 = is2on2;
    }

    public override bool UseMainArgs() => true;

    public override IObservable<bool> BeforeDisplay(MainContentView? preview)
    {
        Reset(tmpRoomId == NoRoom ? "" : RoomNumber.Format(tmpRoomId));
        tmpRoomId = NoRoom;
        btnSubmitAsAudience.SceneObject.SetActive(!IsForArena || BattleMenuUtility.ArenasAdmitAudience);
        return base.BeforeDisplay(preview);
    }

    public override IObservable<bool> OnBackButton(MainContentView? preview)
    {
        Args.JoinRoomAsAudience = false;
        return base.OnBackButton(preview);
    }

    protected override void StartStep()
    {
        Button[] digits = [btnInput0, btnInput1, btnInput2, btnInput3, btnInput4, btnInput5, btnInput6, btnInput7, btnInput8, btnInput9];
        foreach ((int digit, Button button) in digits.Index()) button.Click.Add(() => Type(digit));
        btnClear.Click.Add(() => Reset(""));
        btnSubmit.Click.Add(onClickSubmit);
        btnSubmitAsAudience.Click.Add(onClickSubmitAsAudience);
        MessageBroker.Default.Receive<Events.DetectionInviteBattle>().Subscribe(_ => MakeWayForLink()).BindTo(this);
        MessageBroker.Default.Receive<Events.DetectionInviteStageMaker>().Subscribe(_ => MakeWayForLink()).BindTo(this);
        base.StartStep();
    }

    protected virtual void onClickSubmit()
    {
        // Where nobody can watch, the menu has looked at the slots before it led here.
        if (!BattleMenuUtility.ArenasAdmitAudience || timeRewardCheckLevel == TimeRewardCheckLevel.None) Join(asAudience: false);
        else if (timeRewardCheckLevel == TimeRewardCheckLevel.Warning)
        {
            if (BattleMenuUtility.WarnningTimeRewardSlotBeforeJoinBattleByRoomId(isArena2on2)) Join(asAudience: false);
        }
        else BattleMenuUtility.ConfirmTimeRewardSlotBeforeJoinBattleByRoomId().Subscribe(goesOn =>
        {
            if (goesOn) Join(asAudience: false);
        }).BindTo(this);
    }

    protected virtual void onClickSubmitAsAudience() => Join(asAudience: true);

    private void Join(bool asAudience)
    {
        if (RoomId is not { } roomId) return;
        Args.JoinRoomAsAudience = asAudience;
        if (IsForArena)
        {
            Args.ArenaRoomHost = false;
            Args.ArenaRoomMatch = true;
            Args.ArenaRoomId = roomId;
            arenaRoomView.Show();
            return;
        }
        Args.CustomRoomId = roomId;
        custoRoomView.Show();
    }

    private void MakeWayForLink()
    {
        if (Manager.CurrentView == this) Manager.BackwardView();
    }

    private void Reset(string digits)
    {
        inputRoomId.Reset(KyMasterDataUtility.BATTLE_ID_DIGITS, digits);
        Refresh();
    }

    private void Type(int digit)
    {
        inputRoomId.Type(digit);
        Refresh();
    }

    private void Refresh()
    {
        inputRoomId.ShowOn([txtRoomId0, txtRoomId1, txtRoomId2, txtRoomId3]);
        btnSubmit.Interactable = inputRoomId.IsFull;
        btnSubmitAsAudience.Interactable = inputRoomId.IsFull;
    }
}
