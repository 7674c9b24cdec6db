global using System.Numerics;
global using Engine;
global using Rules;
global using Tavrin.Packet;
