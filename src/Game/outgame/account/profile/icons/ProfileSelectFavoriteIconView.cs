/*
 * Lets the player put together a row of favourite icons on a working list of numbers, which both
 * icon lists only display. Setup must come before BeforeDisplay, which loads the icons and fills
 * both lists from that list. Each later change edits the working list and hands fresh arrays to
 * the lists, and the profile's view gets the numbers only on submit.
 */
using Main.Common;

namespace Main.Account.Profile;

/// <summary>The choice of favourite icons, and their order.</summary>
public sealed class ProfileSelectFavoriteIconView : MainContentView
{
    public Button btnSubmit = null!;

    /// <summary>The row that is being put together.</summary>
    public ProfileFavoriteIconList currentFavoriteIconList = null!;
    public ProfileSelectFavoriteIconList selectableFavoriteIconList = null!;
    [NotInTemplate] public List<int> newFavoriteIconNoList = [];

    /// <summary>
    /// Copies the numbers, so that edits on this screen leave the caller's array as it was.
    /// </summary>
    public void Setup(int[] favoriteIconNoList) => newFavoriteIconNoList = [.. favoriteIconNoList];

    public override IObservable<bool> BeforeDisplay(MainContentView? preview) => ProfileView.LoadIcons().ThenShow(() =>
    {
        btnSubmit.Interactable = true;
        currentFavoriteIconList.SetData([.. newFavoriteIconNoList], RemoveFavoriteIcon);
        selectableFavoriteIconList.SetData([.. newFavoriteIconNoList], this);
    });

    public bool IsExistIconNo(int iconNo) => newFavoriteIconNoList.Contains(iconNo);

    /// <summary>Nothing happens while all places are taken.</summary>
    public void AddFavoriteIcon(int iconNo)
    {
        if (FavoriteRow.TryAdd(newFavoriteIconNoList, iconNo)) Refresh();
    }

    public void RemoveFavoriteIconFromIconNo(int iconNo)
    {
        // IndexOf gives -1 for an icon that is not in the row, and then nothing happens.
        int index = newFavoriteIconNoList.IndexOf(iconNo);
        if (index >= 0) RemoveFavoriteIcon(index);
    }

    public void RemoveFavoriteIcon(int index)
    {
        // A result of 0 counts as no change, so nothing is redrawn.
        if (FavoriteRow.RemoveAt(newFavoriteIconNoList, index) != 0) Refresh();
    }

    public void SwapFavoriteIcon(int xIndex, int yIndex)
    {
        FavoriteRow.Swap(newFavoriteIconNoList, xIndex, yIndex);
        // A swap changes the order but not which icons are in the row, so the grid's marks still
        // hold and only the row is redrawn.
        currentFavoriteIconList.UpdateData([.. newFavoriteIconNoList]);
    }

    protected override void StartStep()
    {
        btnSubmit.Click.Add(() =>
        {
            AccountControl.Instance.ProfileView.SelectFavoriteIconNoList([.. newFavoriteIconNoList]);
            Back();
        });
        base.StartStep();
    }

    private void Refresh()
    {
        currentFavoriteIconList.UpdateData([.. newFavoriteIconNoList]);
        selectableFavoriteIconList.UpdateSelection([.. newFavoriteIconNoList]);
    }
}
