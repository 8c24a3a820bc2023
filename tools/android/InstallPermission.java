import android.content.ActivityNotFoundException;
import android.content.Intent;
import android.net.Uri;
import android.os.Build;
import android.provider.Settings;
import androidx.activity.result.ActivityResult;
import com.getcapacitor.JSObject;
import com.getcapacitor.Plugin;
import com.getcapacitor.PluginCall;
import com.getcapacitor.PluginMethod;
import com.getcapacitor.annotation.ActivityCallback;
import com.getcapacitor.annotation.CapacitorPlugin;

/** Lets native/installer.ts check and request the permission to install packages. */
@CapacitorPlugin
public class InstallPermission extends Plugin {

    /**
     * Opens the page with this permission in the phone's settings, unless it is granted, and resolves when
     * the user returns.
     */
    @PluginMethod
    public void request(PluginCall call) {
        if (isAllowed()) {
            answer(call, true);
            return;
        }
        Uri app = Uri.parse("package:" + getContext().getPackageName());
        try {
            startActivityForResult(call, new Intent(Settings.ACTION_MANAGE_UNKNOWN_APP_SOURCES, app), "afterSettings");
        } catch (ActivityNotFoundException exception) {
            // Some manufacturers remove this page. Then the system's installer has to ask.
            answer(call, true);
        }
    }

    @ActivityCallback
    private void afterSettings(PluginCall call, ActivityResult result) {
        answer(call, isAllowed());
    }

    private void answer(PluginCall call, boolean isAllowed) {
        call.resolve(new JSObject().put("isAllowed", isAllowed));
    }

    private boolean isAllowed() {
        // Android 7 has one setting for all apps. Its installer opens the page with it.
        if (Build.VERSION.SDK_INT < Build.VERSION_CODES.O) return true;
        return getContext().getPackageManager().canRequestPackageInstalls();
    }
}
