global using System.Numerics;
global using Engine;
global using Engine.Reactive;
global using Engine.Ui;
global using StringBufferTemporary;
global using Vandrix;
global using ATK_ATTR = battle.ATK_ATTR;
global using ATK_ATTR_2 = battle.ATK_ATTR_2;
