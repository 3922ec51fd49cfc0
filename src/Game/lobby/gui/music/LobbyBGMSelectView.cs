using Main.Account;
using Main.CacheData;
using Main.Common;
using Main.Events;

namespace Lobby;

/// <summary>Where the host chooses the lounge's music.</summary>
public sealed class LobbyBGMSelectView : MainContentView
{
    public LobbyBGMSelectList bgmSelectList = null!;

    public override IObservable<bool> BeforeDisplay(MainContentView? preview) => Streams.WhenAll(
        ObservableMasterData.Load<KyMasterDataSoundBgm>().AsUnit(),
        ObservableMasterData.LoadText(TEXT_GROUP_INDEX.MAIN),
        ObservableMasterData.LoadText(TEXT_GROUP_INDEX.SOUND)).ThenShow(bgmSelectList.ShowAll);

    protected override void CreationStep()
    {
        base.CreationStep();
        MessageBroker.Default.Receive<MainContentViewEvents.ShowLobbyBGMSelect>().Subscribe(_ => Show()).BindTo(this);
    }
}
