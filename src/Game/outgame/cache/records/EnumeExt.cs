/*
 * Turns enum values and time rewards from the server into icon paths, localised texts and sounds.
 * The common.BattleRank overloads cast to structure.BattleRank and reuse its methods, so the two
 * enums must agree in their numbers. For a time reward, ImagePath, TextGet and PlayGetSE first
 * look for a chip record through ChipOf and turn to the reward's type only when there is none. A
 * type they do not know gives a bare folder, an empty text or silence.
 */
using System.Reactive.Disposables;

namespace Vandrix;

/// <summary>The picture, words and sound of values that the server sends.</summary>
public static class EnumeExt
{
    /// <summary>
    /// Cuts the 12 characters of BATTLE_RANK_ from the member's name, so BATTLE_RANK_X would give
    /// Icon/ui_icon_BattleRank_X. The IsDefined test has to come first: an undefined 99 prints as
    /// "99", and slicing that would throw.
    /// </summary>
    public static string RankPath(this structure.BattleRank rank) =>
        Enum.IsDefined(rank) ? "Icon/ui_icon_BattleRank_" + rank.ToString()["BATTLE_RANK_".Length..] : "Icon/";

    public static string RankPath(this common.BattleRank rank) => ((structure.BattleRank)rank).RankPath();
    public static string RankLabel(this common.BattleRank rank) => ((structure.BattleRank)rank).RankLabel();

    /// <summary>
    /// Enum.Parse throws when the text id is missing, so each defined rank needs a TX_COMMON_..._1
    /// member in TEXT_ID_COMMON.
    /// </summary>
    public static string RankLabel(this structure.BattleRank rank) =>
        Enum.IsDefined(rank) ? KyMasterDataText.GetText(Enum.Parse<TEXT_ID_COMMON>($"TX_COMMON_{rank}_1")) : "";

    public static string ImagePath(this common.OfficialPlayer official) =>
        official == common.OfficialPlayer.COMMON ? "Profile/Official/ui_icon_official_001" : "";

    /// <summary>Shows the mark of an official player, or nothing.</summary>
    /// <returns>to be disposed of when the image turns to another player</returns>
    public static IDisposable SetOfficialIcon(this common.OfficialPlayer official, Image image)
    {
        bool isOfficial = official == common.OfficialPlayer.COMMON;
        image.SceneObject.SetActive(isOfficial);
        return isOfficial ? image.ShowLoaded(official.ImagePath()) : Disposable.Empty;
    }

    public static string ImagePath(this structure.TimeReward timeReward)
    {
        if (ChipOf(timeReward) is { } chip) return chip.Image();
        // The number is padded to two digits: a type with the value 3 gives ui_menu_datacard03.
        return Enum.IsDefined(timeReward.type) ? $"Icon/ui_menu_datacard{(int)timeReward.type:00}" : "Icon/";
    }

    public static string TextGet(this structure.TimeReward timeReward)
    {
        if (ChipOf(timeReward) is { } chip)
            return string.Format(KyMasterDataText.GetText(TEXT_ID_BATTLE.TX_BATTLE_UI_REWARD_GET_COMMON), chip.Name());
        return TextIdOf(timeReward.type) is { } text ? KyMasterDataText.GetText(text) : "";
    }

    public static void PlayGetSE(this structure.TimeReward timeReward)
    {
        // A chip brings its own sound, so the type's jingle is played only for a reward without
        // one.
        if (ChipOf(timeReward) is { } chip) KyAudioManager.PlaySe(chip.sound_file);
        else if (timeReward.type == structure.TimeReward.Type.N) KyAudioManager.ScriptOnlyPlayGetRewardBronze();
        else if (timeReward.type == structure.TimeReward.Type.R) KyAudioManager.ScriptOnlyPlayGetRewardSilver();
        else if (timeReward.type == structure.TimeReward.Type.SR) KyAudioManager.ScriptOnlyPlayGetRewardGold();
        else if (timeReward.type == structure.TimeReward.Type.SSR) KyAudioManager.ScriptOnlyPlayGetRewardPlatinum();
        else if (timeReward.type is structure.TimeReward.Type.EX1 or structure.TimeReward.Type.EX2)
            KyAudioManager.ScriptOnlyPlayGetRewardEvent();
    }

    internal static TEXT_ID_BATTLE? TextIdOf(structure.TimeReward.Type type) => type switch
    {
        structure.TimeReward.Type.N => TEXT_ID_BATTLE.TX_BATTLE_UI_REWARD_GET_N,
        structure.TimeReward.Type.R => TEXT_ID_BATTLE.TX_BATTLE_UI_REWARD_GET_R,
        structure.TimeReward.Type.SR => TEXT_ID_BATTLE.TX_BATTLE_UI_REWARD_GET_SR,
        structure.TimeReward.Type.SSR => TEXT_ID_BATTLE.TX_BATTLE_UI_REWARD_GET_SSR,
        structure.TimeReward.Type.EX1 => TEXT_ID_BATTLE.TX_BATTLE_UI_REWARD_GET_EXT1,
        structure.TimeReward.Type.EX2 => TEXT_ID_BATTLE.TX_BATTLE_UI_REWARD_GET_EXT2,
        _ => null,
    };

    /// <summary>
    /// Null when no chip has this id, which is what sends the callers on to the reward's type.
    /// </summary>
    private static KyMasterDataChipRecord? ChipOf(structure.TimeReward reward) => KyMasterDataChip.Instance.GetRecordById(reward.chip_id);
}
