/*
 * Builds the numbered dropdown entries for planning a lounge from cached master data and localized
 * text. The three lists read tables and texts directly, without waiting, so the stream from Load
 * has to finish before they are asked.
 */
using System.Reactive;
using Main;
using Main.CacheData;

namespace Vandrix;

/// <summary>What a lounge of one's own can be about, where it can be, and what can play there.</summary>
internal static class LoungeChoices
{
    public static IObservable<Unit> Load() => Streams.WhenAll(
        ObservableMasterData.Load<KyMasterDataLoungeAttr>().AsUnit(),
        ObservableMasterData.Load<KyMasterDataLoungeStage>().AsUnit(),
        ObservableMasterData.Load<KyMasterDataSoundBgm>().AsUnit(),
        ObservableMasterData.LoadText(TEXT_GROUP_INDEX.MAIN),
        ObservableMasterData.LoadText(TEXT_GROUP_INDEX.LOBBY),
        ObservableMasterData.LoadText(TEXT_GROUP_INDEX.SOUND)).AsUnit();

    /// <summary>
    /// Subjects marked as filter-only are left out, so they cannot be picked for a lounge.
    /// </summary>
    public static List<DropdownInfo<int>> Subjects() => KyMasterDataLoungeAttr.GetList()
        .Where(static subject => !subject.IsFilterOnly)
        .Select(static subject => (KyMasterDataText.GetText((TEXT_ID_MAIN)subject.label_text_id), subject.id))
        .Number();

    public static List<DropdownInfo<int>> Stages() => KyMasterDataLoungeStage.GetList()
        .Where(static stage => stage.target_lounge_type == (int)MASTER_LOUNGE_ID.LOUNGE_CUSTOM)
        .Select(static stage => (KyMasterDataText.GetText((TEXT_ID_MAIN)stage.name_id), stage.id))
        .Number();

    /// <summary>
    /// The id stands in front of the title, so piece 12 reads "12:" followed by its title.
    /// </summary>
    public static List<DropdownInfo<int>> Music() => KyMasterDataSoundBgm.GetListForLounge()
        .Select(static piece => ($"{piece.id}:{KyMasterDataText.GetText(TEXT_GROUP_INDEX.SOUND, piece.title_key)}", piece.id))
        .Number();
}
