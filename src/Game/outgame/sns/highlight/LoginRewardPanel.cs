using System.Reactive.Disposables;
using Main.Windows;
using Network.WebSocket;
using structure;

namespace Main.Sns.Highlight;

/// <summary>Tells which reward the player has chosen for tomorrow's login, and lets the player choose another.</summary>
public sealed class LoginRewardPanel : Component
{
    public Image imgReward = null!, imgRewardRarity = null!;
    public TextLabel txtRewardName = null!, txtLeftToDo = null!;
    public Button btnChange = null!;

    private DateTime resetTime = DateTime.MinValue;
    private List<RewardLoginStraight> tommorow = [];
    private IDisposable m_pictures = Disposable.Empty;

    public void SetData(message.ResGetHighlight resGetHighlight)
    {
        tommorow = resGetHighlight.rewardLoginStraightList.FindAll(static day => !day.isToday);
        SetReserve();
    }

    public void SetReserve()
    {
        SceneObject.SetActive(false);
        if (tommorow is not [var day, ..]) return;
        if (KyMasterDataRewardLoginStraight.GetRecordById(day.rewardLoginStraightId) is not { } streak)
        {
            Log.Error($"Reward login straight data not found. id = {day.rewardLoginStraightId}.");
            return;
        }
        SceneObject.SetActive(true);
        ShowReward(day.reserveRewardId);
        DateTime now = ServerDateTime.Now();
        resetTime = now.Date + ServerDateTime.TimeSpanFromDateTimeTicks(streak.start);
        if (now > resetTime) resetTime = resetTime.AddDays(1);
        txtLeftToDo.Text = ServerDateTime.SNSViewTimeLeft(resetTime - now);
    }

    public void ReReserve()
    {
        if (tommorow is not [var day, ..] || ServerDateTime.Now() >= resetTime) return;
        WindowsManager.Instance.Show<LoginRewardChange, RewardLoginStraight, int>(day, rewardId =>
        {
            day.reserveRewardId = rewardId;
            SetReserve();
        });
    }

    protected override void StartStep() => btnChange.OnClickUnique(_ => ReReserve()).BindTo(this);

    private void ShowReward(int id)
    {
        KyMasterDataRewardRecord? reward = KyMasterDataReward.GetRecordById(id);
        if (reward is null) Log.Error($"Reserve reward data not found. id = {id}.");
        txtRewardName.Text = reward?.Value() ?? "";
        txtRewardName.Transform.Parent!.SceneObject.SetActive(txtRewardName.Text.Length > 0);
        imgReward.RectTransform.SizeDelta = KyMasterDataUtility.RewardIconDetailSize(reward?.type ?? 0);
        KyMasterDataCardRecord? card =
            reward?.Type == MASTER_REWARD_ID.TYPE_CARD ? KyMasterDataCard.Instance.GetRecordById(reward.card_id) : null;
        m_pictures.Dispose();
        m_pictures = new CompositeDisposable(imgReward.ShowLoaded(reward?.Icon()), imgRewardRarity.ShowLoaded(card?.ImageRaritySmall()));
    }
}
