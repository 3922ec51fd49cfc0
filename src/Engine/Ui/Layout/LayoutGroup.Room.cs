namespace Engine.Ui;

public abstract partial class LayoutGroup
{
    private (int Axis, RectTransform? First, RectTransform? Last, float Before, float After) _room;

    /// <summary>Where the first one of a list's rows would begin, from the left or the top.</summary>
    internal float RoomStart { get; private set; }

    /// <summary>Keeps room free before the first and behind the last of a list's rows, for those that have no object.</summary>
    internal void SetRoom(int axis, RectTransform? first, RectTransform? last, float before, float after) =>
        Set(ref _room, (axis, first, last, before, after));

    private float RoomOn(int axis) => axis == _room.Axis ? _room.Before + _room.After : 0;

    private float RoomBefore(RectTransform child, int axis, float place)
    {
        if (axis != _room.Axis || !ReferenceEquals(child, _room.First)) return 0;
        RoomStart = place;
        return _room.Before;
    }

    private float RoomBehind(RectTransform child, int axis) => axis == _room.Axis && ReferenceEquals(child, _room.Last) ? _room.After : 0;
}
