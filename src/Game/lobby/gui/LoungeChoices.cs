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

    public static List<DropdownInfo<int>> Subjects() => Number(KyMasterDataLoungeAttr.GetList()
        .Where(static subject => !subject.IsFilterOnly)
        .Select(static subject => (KyMasterDataText.GetText((TEXT_ID_MAIN)subject.label_text_id), subject.id)));

    public static List<DropdownInfo<int>> Stages() => Number(KyMasterDataLoungeStage.GetList()
        .Where(static stage => stage.target_lounge_type == (int)MASTER_LOUNGE_ID.LOUNGE_CUSTOM)
        .Select(static stage => (KyMasterDataText.GetText((TEXT_ID_MAIN)stage.name_id), stage.id)));

    public static List<DropdownInfo<int>> Music() => Number(KyMasterDataSoundBgm.GetListForLounge()
        .Select(static piece => ($"{piece.id}:{KyMasterDataText.GetText(TEXT_GROUP_INDEX.SOUND, piece.title_key)}", piece.id)));

    public static List<DropdownInfo<int>> Number(IEnumerable<(string Label, int Data)> choices) =>
        [.. choices.Select(static (choice, index) => new DropdownInfo<int>(index, choice.Label, choice.Data))];

    /// <summary>The first one is chosen.</summary>
    public static void Offer(this DropDown selector, List<DropdownInfo<int>> choices)
    {
        selector.Options.Clear();
        selector.Options.AddRange(choices.Select(static choice => (choice.Label, (Sprite?)null)));
        selector.Value = 0;
        selector.RefreshShownValue();
    }

    /// <summary>One that is no longer offered leaves the first.</summary>
    public static void Choose(this DropDown selector, List<DropdownInfo<int>> choices, int value) =>
        selector.Value = choices.Find(choice => choice.Data == value)?.Index ?? 0;

    public static int Chosen(this DropDown selector, List<DropdownInfo<int>> choices) =>
        choices.Find(choice => choice.Index == selector.Value)?.Data ?? 0;
}
