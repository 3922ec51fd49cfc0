namespace Main.Battle;

/// <summary>The entry of a casual arena: what is played there today, and whether the player may enter.</summary>
[TemplateRecord]
public sealed class EnjoyMatchButtonController
{
    public Button button = null!;
    public RawImage banner = null!;
    public LayoutElement layoutElement = null!;
    public TextLabel title = null!, information = null!;
    public SceneObject closedObject = null!;

    /// <summary>The arena whose texts are shown; 0 for none.</summary>
    private int arenaId;

    public Button Button => button;

    public void SetupProperty(KyMasterDataArenaEnjoyMatchRecord? record, bool isOpen)
    {
        if (record is not null && record.id != arenaId)
        {
            title.Text = record.Title();
            information.Text = record.Info();
            string address = MainUtility.GetInfomationBannerUrl(TEXT_GROUP_INDEX.ARENA, record.banner_url);
            BattleMenuUtility.LoadWebTexture(address, banner, layoutElement);
        }
        arenaId = record?.id ?? 0;
        button.Interactable = isOpen;
        closedObject.SetActive(!isOpen);
    }
}
