/*
 * Loads piece templates and makes pieces by copying them. LoadStageItemTemplate must have given
 * its value first, as it fills, through Keep, the map that CreateStageItemInstance reads. Keep
 * also turns the connector objects of a template into plain values, which the pieces made from it
 * then share.
 */
using System.Reactive;
using System.Reactive.Linq;

namespace Vandrix;

/// <summary>Makes pieces out of their templates.</summary>
public sealed class KyStageMakerStageItemFactory : Singleton<KyStageMakerStageItemFactory>
{
    private readonly Dictionary<string, SceneObject> m_stageItemTemplateMap = [];
    private Transform? m_cacheRoot;

    /// <summary>Holds the templates, asleep.</summary>
    public Transform CacheRoot
    {
        get
        {
            if (m_cacheRoot == null) m_cacheRoot = StageMakerObjects.MakeSleeping("stageItemCache", Transform);
            return m_cacheRoot;
        }
    }

    /// <summary>Gives one value when all templates are there that can be loaded.</summary>
    public IObservable<Unit> LoadStageItemTemplate()
    {
        IEnumerable<string> paths = KyMasterDataStageMakerItem.Instance.GetRecordList()
            .Select(static row => row.stageItemTemplatePath)
            .Where(static path => path.Length > 0)
            .Distinct();
        return StageMakerObjects.LoadAll(paths, Keep);
    }

    /// <returns>null for a piece that the tables or the bundles do not have</returns>
    public KyStageMakerStageItemBase? CreateStageItemInstance(int stageItemMastId, Transform? parent)
    {
        // An id that the tables lack and a path that was not loaded both end in null, before
        // anything is copied.
        if (KyMasterDataStageMakerItem.Instance.GetRecordById(stageItemMastId) is not { } row) return null;
        if (!m_stageItemTemplateMap.TryGetValue(row.stageItemTemplatePath, out SceneObject? template)) return null;
        SceneObject made = Copy(template, parent);
        made.Name = row.template_name;
        KyStageMakerStageItemBase item = made.GetComponent<KyStageMakerStageItemBase>()!;
        item.StageItemMastId = row.id;
        // Handed over here because the field is marked NotInTemplate. It is the template's own
        // array, so a change to its elements would show in its other pieces too.
        item.ConnectorElements = template.GetComponent<KyStageMakerStageItemBase>()!.ConnectorElements;
        return item;
    }

    private void Keep(string path, EngineObject asset)
    {
        if (asset is not SceneObject loaded) return;
        SceneObject template = Copy(loaded, CacheRoot);
        KyStageMakerStageItemConnector[] connectors =
            template.GetComponentsInChildren<KyStageMakerStageItemConnector>(includeInactive: true);
        // Read before the loop below destroys the connectors. ActiveSelf asks for a connector's
        // own switch, which the sleeping parent leaves alone; one that is switched off gives no
        // element but is destroyed too.
        if (connectors.Length > 0)
            template.GetComponent<KyStageMakerStageItemBase>()!.ConnectorElements =
            [
                .. connectors.Where(static connector => connector.SceneObject.ActiveSelf)
                    .Select(static connector => new ConnectorElement(connector)),
            ];
        foreach (KyStageMakerStageItemConnector connector in connectors) DestroyNow(connector.SceneObject);
        m_stageItemTemplateMap[path] = template;
    }
}
