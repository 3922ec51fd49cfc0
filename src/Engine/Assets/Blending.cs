namespace Engine;

/// <summary>What a colour is multiplied with before it is added, as materials store it in "_SrcBlend" and "_DstBlend".</summary>
public enum BlendFactor { Zero = 0, One = 1, DestinationColor = 2, SourceAlpha = 5, OneMinusSourceAlpha = 10 }

/// <summary>The side of triangles that is left out, as materials store it in "_Cull".</summary>
public enum CullMode { Off = 0, Front = 1, Back = 2 }

/// <summary>Which depth passes, as materials store it in "_ZTest_Outline".</summary>
public enum DepthTest { Never = 1, Less = 2, Equal = 3, LessEqual = 4, Greater = 5, NotEqual = 6, GreaterEqual = 7, Always = 8 }
