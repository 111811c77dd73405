using System.Security.Cryptography;
using Engine.Interface;
using Strikora.Content;

namespace Strikora;

/// <summary>What the first screens need, got ready on other threads while the window opens.</summary>
static class Preparation
{
    public static void Begin()
    {
        SafeFile.BesideTheGame = true;
        Action[] work = [() => _ = Pictures.Stadium, () => _ = Role.Display, () => _ = Database.Teams, () => RandomNumberGenerator.GetBytes(1)];
        foreach (var one in work) Task.Run(one);
    }
}
