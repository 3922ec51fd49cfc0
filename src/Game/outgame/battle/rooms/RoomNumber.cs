using Main.CacheData;
using Main.Util;

namespace Main.Battle;

/// <summary>How rooms show their numbers.</summary>
internal static class RoomNumber
{
    public const string Unknown = "----";

    public static string Format(int roomId) => Sbt.ToString(roomId, KyMasterDataUtility.BATTLE_ID_DIGITS, false);

    /// <summary>Lets the switch hide the number from those who look over the player's shoulder, in this room and all later ones.</summary>
    public static void BindCover(ToggleButton cover) => cover.OnValueChanged.Add(isCovered =>
    {
        ObservableUserData.CoverRoomIdText = isCovered;
        cover.IsOn = isCovered;
        HomeUtilBase.PlaySwitch(isCovered);
    });
}
