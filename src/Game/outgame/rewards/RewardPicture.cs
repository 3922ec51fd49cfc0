using System.Reactive.Disposables;

namespace Main.Sns;

/// <summary>The reward of a row: its picture, its amount, and the rarity of a card.</summary>
public sealed class RewardPicture : Component
{
    public Image imgReward = null!, imgRewardRarity = null!;

    /// <summary>The amount. Its parent is hidden when there is none.</summary>
    public TextLabel txtRewardName = null!;

    private readonly SerialDisposable m_DisposableLoadImgReward = new(), m_rarityLoad = new();
    private string? m_LastImgRewardPath;

    /// <param name="reward">none: nothing is shown</param>
    public void SetData(KyMasterDataRewardRecord? reward)
    {
        txtRewardName.Text = reward?.Value() ?? "";
        txtRewardName.Transform.Parent!.SceneObject.SetActive(txtRewardName.Text.Length > 0);
        ((RectTransform)imgReward.Transform).SizeDelta = KyMasterDataUtility.RewardIconDetailSize(reward?.type ?? 0);
        SetRewardImage(reward is null ? null : KyMasterDataUtility.RewardIconDetail(reward));
        m_rarityLoad.Disposable = imgRewardRarity.ShowLoaded(CardOf(reward)?.ImageRaritySmall());
    }

    /// <summary>The card that a reward gives, if it gives one.</summary>
    public static KyMasterDataCardRecord? CardOf(KyMasterDataRewardRecord? reward) =>
        reward?.Type == MASTER_REWARD_ID.TYPE_CARD ? KyMasterDataCard.Instance.GetRecordById(reward.card_id) : null;

    protected override void DestructionStep()
    {
        m_DisposableLoadImgReward.Dispose();
        m_rarityLoad.Dispose();
    }

    private void SetRewardImage(string? path)
    {
        if (path == m_LastImgRewardPath && imgReward.Enabled) return;
        m_LastImgRewardPath = path;
        m_DisposableLoadImgReward.Disposable = imgReward.ShowLoaded(path);
    }
}
