using System.Reflection;
using Xunit.Sdk;

namespace Strikora.Tests;

/// <summary>After every test, resets the engine and fails the test if it has logged an unexpected error.</summary>
[AttributeUsage(AttributeTargets.Assembly)]
sealed class ResetAfterTestAttribute : BeforeAfterTestAttribute
{
    /// <summary>
    /// Limits the size of painted textures. Painting kits and faces in full size would take most of the tests' time.
    /// </summary>
    public override void Before(MethodInfo methodUnderTest) => Pictures.MaxTextureSize = 64;

    public override void After(MethodInfo methodUnderTest)
    {
        GameDriver.ResetEngine();
        string[] errors = LoggedErrors.TakeUnexpected();
        Assert.True(errors.Length == 0, "Logged without LoggedErrors.Expect:\n" + string.Join('\n', errors));
    }
}
