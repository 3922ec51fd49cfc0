/*
 * Opens with the reserved reward of a streak's day picked and sends a different pick to the
 * server. BeforeOpen loads the tables, then UpdateRewardView2 fills the choices and unlocks the
 * button. The caller gets the reward's id only after the server has accepted it.
 */
using Main.CacheData;
using message;
using Network.WebSocket;
using structure;

namespace Main.Windows;

/// <summary>Lets the player pick another login reward for tomorrow. The answer is that reward; there is none without a change.</summary>
public sealed class LoginRewardChange : BaseWindowCallback<RewardLoginStraight, int>
{
    public LoginRewardChoices choices = null!;
    public Button btnSubmit = null!;
    private int tmpIndex;

    protected override void StartStep()
    {
        base.StartStep();
        Manager.Add(this);
        btnSubmit.Click.Add(OnClickReserveButton);
        SceneObject.SetActive(false);
    }

    protected override void BeforeOpen(RewardLoginStraight item)
    {
        btnSubmit.Interactable = false;
        RewardPages.LoadTables(ObservableMasterData.Load<KyMasterDataRewardLoginStraight>())
            .Subscribe(_ => UpdateRewardView2(), Log.Exception)
            .BindTo(this);
    }

    public void UpdateRewardView2()
    {
        if (KyMasterDataRewardLoginStraight.GetRecordById(item.rewardLoginStraightId) is not { } day) return;
        choices.Show(day, item.reserveRewardId);
        tmpIndex = choices.Index;
        btnSubmit.Interactable = true;
    }

    public void OnClickReserveButton()
    {
        // tmpIndex is the pick as it stood when the choices were shown: opened on 1 and still on
        // 1, the window closes without a request or an answer.
        if (choices.Index < 0 || choices.Index == tmpIndex)
        {
            Close();
            return;
        }
        // Read before the request, since the toggles can change while it is under way.
        int rewardId = choices.RewardId;
        btnSubmit.Interactable = false;
        var request = new ReqReserveLoginReward { rewardLoginStraightId = item.rewardLoginStraightId, rewardIndex = choices.Index };
        ObservableSocket.Request(request).Subscribe(_ =>
        {
            DoSubmitDelegate(rewardId);
            Close();
        }, error =>
        {
            btnSubmit.Interactable = true;
            OutgameDialogManager.Instance.ShowInfomationDialog(error, null);
        }).BindTo(this);
    }
}
