/*
 * Shows a promotion in two steps: CanShowView tells whether one may be shown today, and
 * ShowViewIfNeeded picks an offer from the response, shows it and saves its id and the day.
 * ShowViewIfNeeded doesn't repeat the checks of CanShowView, so the caller has to ask first. The
 * ShowDummyView overloads skip both and save nothing.
 */
using message;
using Network.WebSocket;

namespace Main.Windows;

/// <summary>Decides which promotion is shown: one a day at most, and none twice.</summary>
public sealed class PromotionalPopUpControl
{
    public enum DummyType { WebTexture = 0, AssetTexture = 1, CardMove = 2, HeroMove = 3 }

    public static PromotionalPopUpControl Default { get; } = new();

    private static int Today => ServerDateTime.Now().ToUnixTimeDays();

    public static void ShowView(IPromotionalPopUpViewModel viewModel, Action? onClosed) =>
        WindowsManager.Instance.Show<PromotionalPopUpView, IPromotionalPopUpViewModel>(viewModel, onClosed);

    public static void ShowDummyView(DummyType type) => ShowView(type switch
    {
        DummyType.WebTexture => MockPromotionalPopUpViewModel.Create1(),
        DummyType.AssetTexture => MockPromotionalPopUpViewModel.Create2(),
        DummyType.CardMove => MockPromotionalPopUpViewModel.Create3(),
        _ => MockPromotionalPopUpViewModel.Create4(),
    }, null);

    public static void ShowDummyView(KyMasterDataPromotionalPopupRecord masterData) =>
        ShowView(PromotionalPopUpViewModel.Create(masterData), null);

    public static void ShowDummyView(int id)
    {
        if (KyMasterDataPromotionalPopup.GetByIds([id]) is [var row, ..]) ShowDummyView(row);
    }

    /// <summary>
    /// Without a saved day the value is int.MinValue, which is below Today. After a promotion on
    /// day 20000 this stays false until day 20001.
    /// </summary>
    public bool CanShowView() =>
        KyGameStatus.Instance.tutorials.Contains((int)structure.TutorialId.TUTORIAL_HOME_SEQUENTIAL_ID_END)
        && KyMasterDataAll.GetById(vdx_Param_All_ID.PROMOTIONAL_POP_UP_ENABLE) is { param1: >= 1 }
        && KySave.LoadHomeValue(ESaveId.PromotionalPopUpDateTime, int.MinValue) < Today;

    public void ShowViewIfNeeded(ResGetPromotionalPopup response)
    {
        int[] seen = KySave.LoadPromotionalPopUpBillingedId()?.array ?? [];
        // With offers 3, 5 and 8, of which 5 was seen, 3 and 8 remain and the higher order wins.
        // If none remain, the row is null.
        KyMasterDataPromotionalPopupRecord? row =
            KyMasterDataPromotionalPopup.GetByIds(response.billingPopupList.Except(seen))?.MaxBy(static offer => offer.order);
        if (row is null) return;
        ShowView(PromotionalPopUpViewModel.Create(row), () =>
        {
            // Saved only on closing, with the day at that moment.
            KySave.SavePromotionalPopUpBillingedId(row.id);
            KySave.SaveHomeValue(ESaveId.PromotionalPopUpDateTime, Today);
        });
    }
}
