namespace Vandrix;

/// <summary>A list of values on a template, which its reader gives a meaning.</summary>
public sealed class KyBattleFxCustomParam : Component
{
    public List<Param> paramList = [];

    public List<Param> GetParamList() => paramList;

    [TemplateRecord]
    public sealed class Param
    {
        /// <summary>The entry's name, or the event that it stands for.</summary>
        public string info = "";
        public int id;
        public float time;
        public List<string> strParamList = [];
        public List<float> floatParamList = [];
        public List<int> intParamList = [];
    }
}
