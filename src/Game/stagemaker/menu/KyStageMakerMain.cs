namespace Vandrix;

/// <summary>Leads into the editor: which stage is built, and with what.</summary>
public sealed partial class KyStageMakerMain : Singleton<KyStageMakerMain>
{
    [TemplateField(Required = true)] public KyStageMakerController m_stageMakerController = null!;
    [TemplateField(Required = true)] public KyStageMakerPlayerManager m_stageMakerPlayerManager = null!;

    public KyStageMakerController StageMakerControllerLink => m_stageMakerController;
    public KyStageMakerPlayerManager StageMakerPlayerManagerLink => m_stageMakerPlayerManager;
}
