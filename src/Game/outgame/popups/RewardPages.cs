using System.Reactive;
using System.Reactive.Disposables;
using Main.CacheData;

namespace Main.Windows;

/// <summary>What the windows share that show rewards page by page.</summary>
internal static class RewardPages
{
    /// <summary>All that names and pictures of rewards are made of, and what the window needs beside it.</summary>
    public static IObservable<Unit> LoadTables(params IObservable<Unit>[] others) => Streams.WhenAll(
    [
        ObservableMasterData.Load<KyMasterDataReward>(),
        ObservableMasterData.Load<KyMasterDataCard>(),
        ObservableMasterData.Load<KyMasterDataHero>(),
        ObservableMasterData.Load<KyMasterDataExItemIcon>(),
        ObservableMasterData.Load<KyMasterDataChip>(),
        ObservableMasterData.Load<KyMasterDataTicket>(),
        ObservableMasterData.LoadText(TEXT_GROUP_INDEX.MAIN),
        ObservableMasterData.LoadText(TEXT_GROUP_INDEX.REWARD),
        ObservableMasterData.LoadText(TEXT_GROUP_INDEX.HERO),
        ObservableMasterData.LoadText(TEXT_GROUP_INDEX.CARD),
        ObservableMasterData.LoadText(TEXT_GROUP_INDEX.GACHATEXT),
        .. others,
    ]).AsUnit();

    /// <summary>Loads a reward's picture, and a card's rarity. Both are blank until then, and for a reward that is not known.</summary>
    public static IDisposable ShowPicture(KyMasterDataRewardRecord? reward, Image picture, Image rarity)
    {
        KyMasterDataCardRecord? card =
            reward?.Type == MASTER_REWARD_ID.TYPE_CARD ? KyMasterDataCard.Instance.GetRecordById(reward.card_id) : null;
        return new CompositeDisposable(
            picture.ShowLoaded(reward is null ? null : KyMasterDataUtility.RewardIconDetail(reward)),
            rarity.ShowLoaded(card?.ImageRarity()));
    }

    /// <summary>As it stands beside the large picture. A single thing has none.</summary>
    public static string Amount(int amount) => amount > 1 ? $"× {amount:N0}" : "";

    /// <summary>Shows the one button or the other.</summary>
    public static void ShowWayOn(Button next, Button close, bool hasMore)
    {
        next.SceneObject.SetActive(hasMore);
        close.SceneObject.SetActive(!hasMore);
    }

    /// <summary>For the back key: taps the first of the buttons that can be tapped.</summary>
    public static void PressShown(params Button[] buttons)
    {
        Button? shown = Array.Find(buttons, static button => button.SceneObject.ActiveSelf && button.IsInteractable);
        if (shown != null) shown.Click.Raise();
    }
}
