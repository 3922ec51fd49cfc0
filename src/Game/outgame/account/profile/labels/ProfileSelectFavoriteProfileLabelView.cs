/*
 * Lets the player put together a row of favourite labels on a working list of numbers. Setup must
 * come before BeforeDisplay, which loads the data and fills the row and the groups. Adding and
 * removing then change the list, redraw the row and switch the mark on the one label concerned,
 * without refilling the groups. The profile's view gets the numbers only on submit.
 */
using Main.CacheData;
using Main.Common;

namespace Main.Account.Profile;

/// <summary>The choice of favourite labels, and their order.</summary>
public sealed class ProfileSelectFavoriteProfileLabelView : MainContentView
{
    public Button btnSubmit = null!;

    /// <summary>The row that is being put together.</summary>
    public ProfileFavoriteLabelList currentFavoriteProfileLabelList = null!;
    public ProfileSelectFavoriteProfileLabelGroupList selectableFavoriteProfileLabelGroupList = null!;
    [NotInTemplate] public List<int> newFavoriteProfileLabelNoList = [];

    public void Setup(int[] favoriteProfileLabelNoList) => newFavoriteProfileLabelNoList = [.. favoriteProfileLabelNoList];

    /// <summary>
    /// The lists look up texts, labels, both category tables and the owned labels while they fill,
    /// so all loads have to finish first.
    /// </summary>
    public override IObservable<bool> BeforeDisplay(MainContentView? preview) => Streams.WhenAll(
        ObservableMasterData.LoadText(TEXT_GROUP_INDEX.MAIN),
        ObservableMasterData.LoadText(TEXT_GROUP_INDEX.EXITEM),
        ObservableMasterData.Load<KyMasterDataExItemProfileLabel>(),
        ObservableMasterData.Load<KyMasterDataExItemProfileLabelM>(),
        ObservableMasterData.Load<KyMasterDataExItemProfileLabelL>(),
        ObservableMasterData.Load<KyMasterDataNgword>(),
        ObservableUserData.GetProfileLabel(true)).ThenShow(() =>
    {
        btnSubmit.Interactable = true;
        currentFavoriteProfileLabelList.SetData([.. newFavoriteProfileLabelNoList], RemoveFavoriteProfileLabel);
        selectableFavoriteProfileLabelGroupList.SetData([.. newFavoriteProfileLabelNoList], this);
    });

    public bool IsExistProfileLabelNo(int profileLabelNo) => newFavoriteProfileLabelNoList.Contains(profileLabelNo);

    /// <summary>Nothing happens while all places are taken.</summary>
    public void AddFavoriteProfileLabel(int profileLabelNo)
    {
        // The row and the marks are touched only if the number really went into the list.
        if (!FavoriteRow.TryAdd(newFavoriteProfileLabelNoList, profileLabelNo)) return;
        Refresh();
        // Find is used for its effect: onSelected marks the matching cell and returns true, which
        // ends the search.
        Array.Find(Labels(), label => label.onSelected(profileLabelNo));
    }

    public void RemoveFavoriteProfileLabelFromLabelNo(int profileLabelNo)
    {
        int index = newFavoriteProfileLabelNoList.IndexOf(profileLabelNo);
        // A label that is not in the row has index -1 and is left alone.
        if (index >= 0) RemoveFavoriteProfileLabel(index);
    }

    public void RemoveFavoriteProfileLabel(int index)
    {
        // RemoveAt gives the number that was taken out. The list no longer holds it, but the mark
        // below has to be cleared by it; 0 means that nothing was removed.
        int removed = FavoriteRow.RemoveAt(newFavoriteProfileLabelNoList, index);
        if (removed == 0) return;
        Refresh();
        Array.Find(Labels(), label => label.onUnselected(removed));
    }

    public void SwapFavoriteProfileLabel(int xIndex, int yIndex)
    {
        FavoriteRow.Swap(newFavoriteProfileLabelNoList, xIndex, yIndex);
        // The same labels stay in the row, so no mark in the groups has to change.
        Refresh();
    }

    protected override void StartStep()
    {
        btnSubmit.Click.Add(() =>
        {
            AccountControl.Instance.ProfileView.SelectFavoriteProfileLabelNoList([.. newFavoriteProfileLabelNoList]);
            Back();
        });
        base.StartStep();
    }

    /// <summary>
    /// Inactive cells are included, so that labels in a hidden part of the groups get their marks
    /// changed too.
    /// </summary>
    private ProfileSelectFavoriteProfileLabelComponent[] Labels() => selectableFavoriteProfileLabelGroupList
        .GetComponentsInChildren<ProfileSelectFavoriteProfileLabelComponent>(includeInactive: true);

    private void Refresh() => currentFavoriteProfileLabelList.UpdateData([.. newFavoriteProfileLabelNoList]);
}
