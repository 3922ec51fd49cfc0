/*
 * Shows one player in a row of the list and opens his window. SetData fills the row, and runs
 * again when the window answers, so that the mark follows the new state.
 */
using Main.Common;
using Main.Windows;

namespace Gallery;

/// <summary>A line of the list: a tap opens the player's window.</summary>
public sealed class PlayerRow : CustomListViewItem<Player>
{
    public Image Plate = null!;
    public Sprite OwnPlate = null!;
    public TextLabel Name_ = null!;
    public TextLabel Place = null!;
    public SceneObject Followed = null!;
    private Sprite? _plate;

    public override void SetData(Player item)
    {
        Item = item;
        // Kept from the first call: the row is filled again for other players, and after the
        // user's own the image would hold OwnPlate.
        if (_plate == null) _plate = Plate.Sprite;
        Plate.Sprite = item.IsMe ? OwnPlate : _plate;
        Name_.Text = item.Name;
        Place.Text = Numbers.Place(item.Number);
        Followed.SetActive(item.IsFollowed);
    }

    public void Open() => WindowsManager.Instance.Show<PlayerWindow, Player, bool>(Item, isFollowed =>
    {
        Item.IsFollowed = isFollowed;
        SetData(Item);
    });
}
