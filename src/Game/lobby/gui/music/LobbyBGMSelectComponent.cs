using lobbymessage;
using Main.CacheData;
using Main.Common;
using Network.WebSocket;

namespace Lobby;

/// <summary>A piece in the list. Its button lets the lounge play it.</summary>
public sealed class LobbyBGMSelectComponent : CustomListViewItem<LobbyBGMSelectItem>
{
    public LayoutElement layoutElement = null!;
    public Image heroImage = null!;
    public TextLabel bgmTitle = null!, creatorName = null!, heroName = null!, heroThemeText = null!;
    public Button submitButton = null!;

    public override void SetData(LobbyBGMSelectItem item)
    {
        Item = item;
        heroImage.Enabled = false;
        heroName.Enabled = heroThemeText.Enabled = item.CanVisibleHeroInformation;
        if (item.HeroRecord is { } hero)
        {
            disposables.Add(heroImage.ShowLoaded(hero.HeroMenuPath()));
            heroName.Text = hero.Name;
        }
        bgmTitle.Text = KyMasterDataText.GetText(TEXT_GROUP_INDEX.SOUND, item.BGMRecord.title_key);
        creatorName.Text = KyMasterDataText.GetText(TEXT_GROUP_INDEX.SOUND, item.BGMRecord.artist_key);
    }

    protected override void CreationStep() => submitButton.OnClickUnique(_ =>
    {
        RequestBGMSelectChatRoom(Item.BGMRecord.id);
        MainContentViewManager.Instance.BackwardView();
    }).BindTo(this);

    /// <summary>Only the host can. Nobody is told of a refusal: the music goes on as it was.</summary>
    private static void RequestBGMSelectChatRoom(int bgmId)
    {
        if (KyBattleController.GetBgmRecord()?.id == bgmId) return;
        ObservableLobbySocket
            .Request(new ReqBGMSelectChatRoom
            {
                hostUserId = ObservableUserData.User!.userId,
                roomId = KyGameStatus.Instance.lobbyRoom?.roomId ?? 0,
                newBgmId = bgmId,
            })
            .Subscribe(_ =>
            {
                if (KyLobbyMain.IsValid) KyLobbyMain.Instance.LobbyControllerLink.ChangeRoomBgm(bgmId);
            }, static _ => { });
    }
}
